#pragma once

#include "game/core/Chance.h"
#include "game/core/CommonUtils.h"
#include "game/core/ContentCheck.h"
#include "game/core/Coverage.h"
#include "game/core/Range.h"

#include <algorithm>
#include <vector>

namespace Adventure {

/// The first row whose range holds the roll; none when there is a gap.
template<class Row, class RangeOf> const Row* FirstHolding(const std::vector<Row>& rows, RangeOf rangeOf, float roll) {
    auto row = std::ranges::find_if(rows, [&](const Row& known) { return std::invoke(rangeOf, known).Contains(roll); });
    return row == rows.end() ? nullptr : &*row;
}

/// The same for a fresh roll. A gap is reported, and then nothing is to happen.
template<class Row, class RangeOf> const Row* RollAmong(const std::vector<Row>& rows, RangeOf rangeOf) {
    const float roll = RollPercent();
    const Row* row = FirstHolding(rows, rangeOf, roll);
    if (!row) CommonUtils::SendHandledError("No outcome holds the roll " + std::to_string(roll));
    return row;
}

/// For content checks: every roll finds a row.
template<class Row, class RangeOf>
void RequireEveryRoll(ContentFaults& faults, const std::string& field, const std::vector<Row>& rows, RangeOf rangeOf) {
    std::vector<FloatRange> ranges;
    for (const Row& row : rows) {
        const auto& range = std::invoke(rangeOf, row);
        ranges.emplace_back(static_cast<float>(range.Min), static_cast<float>(range.Max));
    }
    faults.Require(Covers(ranges, std::identity(), {0, 100}), field, "the chances leave a gap between 0 and 100");
}

} // namespace Adventure
