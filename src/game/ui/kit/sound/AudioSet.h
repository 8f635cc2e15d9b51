/*
 * Settings that name the clip for plain clicks, popups and action buttons. The two lists are
 * searched by type through Find, and the plain clicks have clips by default.
 */
#pragma once

#include "game/core/SettingsProvider.h"
#include "game/ui/kit/sound/Sounds.h"

struct PopupSounds {
    FIELDS(PopupSounds, Type, Sound, Volume)
    PopupSoundType Type = PopupSoundType::Open;
    std::string Sound;
    std::int32_t Volume = 100;
};

struct ActionButtonSounds {
    FIELDS(ActionButtonSounds, Type, Sound)
    ActionButtonSoundType Type = ActionButtonSoundType::Default;
    std::string Sound;
};

/// Which clip is heard when.
struct AudioSet : Settings::Base {
    FIELDS(AudioSet, Button, BackButton, MainScreenBottomTransition, PopupSounds, ActionButtonsSounds)
    std::string Button = "button";
    std::string BackButton = "back";
    std::string MainScreenBottomTransition = "transition";
    // The leading colons are needed because the member has the same name as its type and hides it
    // inside the struct.
    std::vector<::PopupSounds> PopupSounds;
    std::vector<ActionButtonSounds> ActionButtonsSounds;

    /// None where the set is silent.
    const ::PopupSounds* Find(PopupSoundType type) const;
    const ActionButtonSounds* Find(ActionButtonSoundType type) const;
};
