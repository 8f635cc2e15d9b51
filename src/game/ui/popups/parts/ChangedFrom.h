#pragma once

#include <algorithm>

/// The `PreviousValue` of a bar that tells a change. With exactly 0 it would only tell the value.
inline float ChangedFrom(float before) { return std::max(before, 1e-6f); }
