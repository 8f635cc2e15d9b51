/*
 * Narrows an encounter's results to those that can be applied and draws one of them, by weight or
 * by repeated rolls. Both draws return a copy, so the caller's list may go away afterwards.
 */
#include "game/adventure/encounter/Draws.h"

#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/rules/Rolls.h"

namespace Adventure {

// Works on its own copy. A result without bonuses stays, and the list may come back empty.
Results AvailableOf(Results results) {
    std::erase_if(results, [](const Result& result) {
        return !std::ranges::all_of(result.Bonuses, &BonusUtils::IsBonusAvailable);
    });
    return results;
}

std::optional<Result> Weigh(const Results& results, bool luck) {
    if (luck && !results.empty()) return AdventureUtils::GetBestEncounterResult(results);
    std::vector<DistribValue<const Result*>> weighted;
    // Ranges of 0 to 30 and 30 to 100 weigh 30 and 70; where they lie makes no difference here.
    for (const Result& result : results) weighted.push_back({&result, result.Chance.Max - result.Chance.Min});
    const Result* drawn = WeightDistribution<const Result*>(weighted).Get();
    return drawn ? std::optional(*drawn) : std::nullopt;
}

std::optional<Result> RollInto(const Results& results, FloatRange rolls) {
    constexpr int MostRolls = 100;
    if (results.empty()) return {};
    // Narrower `rolls` put results outside them out of reach, except the first one, which is the
    // fallback after 100 misses.
    for (int roll = 0; roll < MostRolls; ++roll)
        if (const Result* hit = FirstHolding(results, &Result::Chance, Chance().Real(rolls.Min, rolls.Max)))
            return *hit;
    CommonUtils::SendHandledError("No result of the encounter holds the roll");
    return results.front();
}

} // namespace Adventure
