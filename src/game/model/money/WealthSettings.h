#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"

#include <vector>

struct WealthRange {
    FIELDS(WealthRange, money, wealth)
    Range money, wealth;
};

/// Turns money into wealth, the scale by which people are poor or rich, and wealth into a level.
struct WealthSettings : Settings::Base {
    FIELDS(WealthSettings, _wealthRange, _minValue, _maxValue, WealthLevels)
    std::vector<WealthRange> _wealthRange;
    std::int32_t _minValue = 0, _maxValue = 100;
    std::vector<Range> WealthLevels;

    int MaxValue() const { return _maxValue; }
    float Wealth(float money) const;
    /// The first level that holds the wealth; what lies between two levels belongs to the lower one.
    int GetWealthLevel(float wealth) const;
};
