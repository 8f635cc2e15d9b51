#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/life/start/PersonEditorScreenSettings.h"

struct ChangeHairSettings : Settings::Base {
    FIELDS(ChangeHairSettings, _age, _ageDye, _text)
    int _age = 12;
    int _ageDye = 18; ///< who is younger keeps the colour
    LocalizedText _text{"activities/ChangeHair"};
};

struct ShaveSettings : Settings::Base {
    FIELDS(ShaveSettings, _age, _text)
    int _age = 18;
    LocalizedText _text{"activities/Shave"};
};

struct AccessoriesChangingSettings : Settings::Base {
    FIELDS(AccessoriesChangingSettings, _minAge, _tabs, _text)
    int _minAge = 4;
    std::vector<EditorTab> _tabs;
    LocalizedText _text{"activities/AccessoriesChanging"};
};

/// The hats, glasses and scarves that were won in weekly events, by part and variant. Whoever hands them out says so
/// here: `engine::Single<WonAccessories>().Has = ...`.
struct WonAccessories {
    std::function<bool(AppearancePartType, int index)> Has;
};
