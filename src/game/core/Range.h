#pragma once

#include "engine/Reflect.h"

/// Whole numbers from `Min` to `Max`, both included. Nearly every tuning value of the game is one.
struct Range {
    FIELDS(Range, Min, Max)
    std::int32_t Min = 0, Max = 0;

    Range() = default;
    Range(int min, int max) : Min(min), Max(max) {}

    int GetRandom() const;
    bool Contains(float number) const;
    float GetAverage() const { return static_cast<float>(std::int64_t(Min) + Max) * 0.5f; }
};

/// The same for real numbers.
struct FloatRange {
    FIELDS(FloatRange, Min, Max)
    float Min = 0, Max = 0;

    FloatRange() = default;
    FloatRange(float min, float max) : Min(min), Max(max) {}

    float GetRandom() const;
    bool Contains(float number) const { return Min <= number && number <= Max; }
};
