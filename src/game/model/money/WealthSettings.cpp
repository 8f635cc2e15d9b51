/*
 * Interpolates money linearly into wealth within the first range that holds it, then finds the
 * index of the level for that wealth.
 */
#include "game/model/money/WealthSettings.h"

#include <algorithm>

REGISTER_SETTINGS(WealthSettings);

float WealthSettings::Wealth(float money) const {
    for (const WealthRange& range : _wealthRange) {
        if (!range.money.Contains(money)) continue;
        // Money 150 in a range 100 to 200 with wealth 10 to 20 gives share 0.5, so wealth 15.
        float share = (money - static_cast<float>(range.money.Min)) /
                      static_cast<float>(std::int64_t(range.money.Max) - range.money.Min);
        float wealth =
            share * static_cast<float>(range.wealth.Max - range.wealth.Min) + static_cast<float>(range.wealth.Min);
        return std::clamp(wealth, static_cast<float>(_minValue), static_cast<float>(_maxValue));
    }
    return 0;
}

int WealthSettings::GetWealthLevel(float wealth) const {
    int below = 0;
    for (std::size_t level = 0; level < WealthLevels.size(); ++level) {
        if (WealthLevels[level].Contains(wealth)) return static_cast<int>(level);
        // Wealth 25 between levels 10 to 20 and 30 to 40 stays at index 0.
        if (static_cast<float>(WealthLevels[level].Min) < wealth) below = static_cast<int>(level);
    }
    return below;
}
