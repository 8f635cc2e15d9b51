/*
 * Turns the settings into the overdose bonus and the chance of consent, and checks that the
 * reaction tables leave no gap.
 */
#include "game/social/romance/SexSettings.h"

#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(SexSettings);
REGISTER_CONTENT_CHECK(SexSettings);

int SexSettings::OverdoseCountFertilityBonus(float fertility) const {
    // Only full steps count: by default a fertility of 45 gives 2. A step of 0 would divide by
    // zero.
    if (fertility < _overdoseCountFertilityBase || _overdoseCountFertilityStep <= 0) return 0;
    return _overdoseCountFertilityInc *
           static_cast<int>((fertility - _overdoseCountFertilityBase) / _overdoseCountFertilityStep);
}

float SexSettings::SexSuccessChance(float sympathy, float conformity) {
    static constexpr float BySympathyAndConformity[5][4] = {
        {0, 0, 0, 0}, {0.9f, 0.8f, 0.65f, 0.55f}, {1, 0.95f, 0.9f, 0.85f}, {1, 1, 0.95f, 0.9f}, {1, 1, 1, 0.99f}};
    // Counts the borders lying below the value, which is the index into the table. A sympathy of
    // exactly 60 passes only 35 and stays in row 1.
    auto band = [](float value, std::initializer_list<float> borders) {
        return std::ranges::count_if(borders, [value](float border) { return value > border; });
    };
    return BySympathyAndConformity[band(sympathy, {35, 60, 75, 90})][band(conformity, {-30, 0, 30})];
}

void SexSettings::Check(ContentFaults& faults) const {
    for (const auto& [field, rows] :
         {std::pair{"_characterReactions", &_characterReactions}, {"_npcReactions", &_npcReactions}}) {
        float covered = 0;
        for (const SexReactionDependency& row : *rows)
            if (row.Enjoyment.Min <= covered) covered = std::max(covered, row.Enjoyment.Max);
        // Must exceed 1, because a row excludes its Max and an enjoyment of 1 needs a row too.
        faults.Require(covered > 1, field, "no row for an enjoyment of " + std::to_string(covered));
    }
}
