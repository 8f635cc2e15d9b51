#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/ui/appearance3d/AppearanceSlot.h"

/// When the hair of a modelled head turns grey.
struct HairAgingSettings : Settings::Base {
    FIELDS(HairAgingSettings, _colorSetTag, _ageRange, _agingChance)
    ColorSetTag _colorSetTag{};
    Range _ageRange;
    float _agingChance = 0; ///< each time within the range
};
