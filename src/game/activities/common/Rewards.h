#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/Range.h"

#include <vector>

/// One row of a table of rewards. It answers for what lies above `_threshold.Min`, up to and with its `Max`.
struct RewardDependency {
    FIELDS(RewardDependency, _value, _threshold)
    Range _value, _threshold;
};
using RewardRows = std::vector<RewardDependency>;

namespace Rewards {

/// How a number is drawn between two whole ones.
enum class Draw { WithMax, BelowMax, Real };
float From(const Range& range, Draw draw);
inline float Real(const Range& range) { return From(range, Draw::Real); }
inline float BelowMax(const Range& range) { return From(range, Draw::BelowMax); }

/// From the first row that answers for `rated`; 0 when none does.
float For(const RewardRows& rows, float rated, Draw draw);
/// Every value from `lowest` to `highest` needs a row.
void Check(ContentFaults& faults, const std::string& field, const RewardRows& rows, int lowest = 0, int highest = 100);

} // namespace Rewards
