#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/DividedResources.h"
#include "game/model/person/PersonKinds.h"
#include "game/ui/popups/DefaultPopup.h"

struct DeadNpcSettings : Settings::Base {
    FIELDS(DeadNpcSettings, _text, _happinessReduce, _deadNpcIconSetting)
    LocalizedText _text{"model/DeadNpc"};
    Range _happinessReduce{0, 4};
    DividedResources<ui::Sprite> _deadNpcIconSetting{"🕯️"};

    std::string Text(std::string_view key) const { return LocalizationProvider::GetRandom(_text, key); }
    /// In a cell there are no shop windows, and for an enemy nobody keeps a biscuit.
    std::string Mourning(const std::string& key, PersonalRelationshipType tie) const;
    static const DeadNpcSettings& Get() { return SettingsProvider::Get<DeadNpcSettings>(); }

    /// What it was like to mourn somebody. Its button hides it.
    DefaultPopup MournResult(PersonalRelationshipType tie, const std::string& relationship,
                             const std::string& name) const;
};
