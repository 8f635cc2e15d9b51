#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"

/// How much colleagues and classmates like the character.
struct PopularitySettings : Settings::Base {
    FIELDS(PopularitySettings, LooksLowThreshold, LooksLowStep, LooksLowDecrement, LooksHighThreshold, LooksHighStep,
           LooksHighInc, StartPopularity)
    std::int32_t LooksLowThreshold = 30, LooksLowStep = 5, LooksLowDecrement = 2;
    std::int32_t LooksHighThreshold = 50, LooksHighStep = 10, LooksHighInc = 5;
    FloatRange StartPopularity{-15, 15}; ///< of a new school or job
};
