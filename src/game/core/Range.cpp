/*
 * Draws random values from ranges and tests real numbers against whole bounds.
 */
#include "game/core/Range.h"

#include "engine/Random.h"
#include "engine/Runtime.h"

#include <algorithm>

int Range::GetRandom() const {
    auto [low, high] = std::minmax(Min, Max);
    // One more than this would overflow.
    if (high == INT32_MAX) return engine::Single<engine::Random>().Whole(low, high);
    return engine::Single<engine::Random>().Whole(low, high + 1);
}

bool Range::Contains(float number) const {
    // A float cannot hold 16777217, a double can.
    return static_cast<double>(Min) <= static_cast<double>(number) && static_cast<double>(number) <= Max;
}

float FloatRange::GetRandom() const { return engine::Single<engine::Random>().Real(Min, Max); }
