#pragma once

#include "game/core/Range.h"

#include <algorithm>
#include <functional>
#include <vector>

/// Whether the ranges of these rows leave no gap in `whole`.
template<class Row, class RangeOf> bool Covers(std::vector<Row> rows, RangeOf rangeOf, FloatRange whole) {
    std::ranges::sort(rows, {}, [&](const Row& row) { return std::invoke(rangeOf, row).Min; });
    float reached = whole.Min;
    for (const Row& row : rows)
        if (const FloatRange& range = std::invoke(rangeOf, row); range.Min <= reached)
            reached = std::max(reached, range.Max);
    return reached >= whole.Max;
}
