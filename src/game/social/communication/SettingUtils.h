#pragma once

#include "engine/Reflect.h"

#include <vector>

struct ChanceItem {
    FIELDS(ChanceItem, ParameterValue, ChanceValue)
    std::int32_t ParameterValue = 0;
    float ChanceValue = 0;
};

/// Chances for whoever is above a value: one for each time that it was done before.
struct ChanceList {
    FIELDS(ChanceList, ParameterValue, ChanceValue)
    std::int32_t ParameterValue = 0;
    std::vector<float> ChanceValue;
};

namespace SettingUtils {

/// From the first row below `parameterValue`, so rows go from the highest value down; 0 when there is none. After the
/// last chance of a row it stays the same.
float GetChance(const std::vector<ChanceList>& chanceLists, float parameterValue, int index);

} // namespace SettingUtils
