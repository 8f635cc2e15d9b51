#pragma once

#include "engine/Reflect.h"

#include <algorithm>
#include <vector>

/// A smooth line through keys that stand in the order of their times: cubic Hermite between them, level beyond.
struct Curve {
    struct Key {
        FIELDS(Key, Time, Value, InTangent, OutTangent)
        float Time = 0, Value = 0, InTangent = 0, OutTangent = 0;
    };
    FIELDS(Curve, Keys)
    std::vector<Key> Keys;

    /// 0 without keys.
    float Evaluate(float time) const {
        if (Keys.empty()) return 0;
        auto next = std::ranges::upper_bound(Keys, time, {}, &Key::Time);
        if (next == Keys.begin()) return Keys.front().Value;
        if (next == Keys.end()) return Keys.back().Value;
        const Key &from = next[-1], &to = *next;
        const float span = to.Time - from.Time, t = (time - from.Time) / span, rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from.Value + t * span * from.OutTangent) +
               t * t * ((3 - 2 * t) * to.Value - rest * span * to.InTangent);
    }
};
