/*
 * Looks up a chance by a parameter's value and the number of earlier times.
 */
#include "game/social/communication/SettingUtils.h"

#include <algorithm>

// Given the rows 50 {0.9, 0.5} and 0 {0.3}, a value of 60 with index 4 gives 0.5, while a value of
// exactly 50 falls through to 0.3.
float SettingUtils::GetChance(const std::vector<ChanceList>& chanceLists, float parameterValue, int index) {
    for (const ChanceList& row : chanceLists)
        if (static_cast<float>(row.ParameterValue) < parameterValue)
            return row.ChanceValue.at(std::min(static_cast<std::size_t>(index), row.ChanceValue.size() - 1));
    return 0;
}
