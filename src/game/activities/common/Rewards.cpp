/*
 * Draws the number that a rating earns: the row whose threshold holds the rating gives the range
 * to draw from, and a content check looks for ratings that no row holds.
 */
#include "game/activities/common/Rewards.h"

#include "engine/Random.h"
#include "engine/Runtime.h"

#include <algorithm>

namespace {
const RewardDependency* RowFor(const RewardRows& rows, float rated) {
    auto found = std::ranges::find_if(rows, [rated](const RewardDependency& row) {
        // The lower bound is left out and the upper one held: with rows of 0 to 50 and 50 to 100,
        // a 50 takes the first row and a 0 none, so a table that answers for 0 must begin below
        // it.
        return static_cast<float>(row._threshold.Min) < rated && rated <= static_cast<float>(row._threshold.Max);
    });
    return found == rows.end() ? nullptr : &*found;
}
} // namespace

namespace Rewards {

float From(const Range& range, Draw draw) {
    auto& chance = engine::Single<engine::Random>();
    if (draw == Draw::Real) return chance.Real(static_cast<float>(range.Min), static_cast<float>(range.Max));
    return static_cast<float>(draw == Draw::WithMax ? range.GetRandom() : chance.Whole(range.Min, range.Max));
}

float For(const RewardRows& rows, float rated, Draw draw) {
    const RewardDependency* row = RowFor(rows, rated);
    return row ? From(row->_value, draw) : 0;
}

void Check(ContentFaults& faults, const std::string& field, const RewardRows& rows, int lowest, int highest) {
    // Bounds are whole and a row holds its upper one, so a gap always swallows a whole number.
    for (int value = lowest; value <= highest; ++value)
        if (!RowFor(rows, static_cast<float>(value)))
            return faults.Add(field, "no row answers for " + std::to_string(value));
}

} // namespace Rewards
