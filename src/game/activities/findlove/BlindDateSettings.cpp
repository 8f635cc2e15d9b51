/*
 * Checks the age rows of blind dates and draws a date's age from them.
 */
#include "game/activities/findlove/BlindDateSettings.h"

#include "game/activities/common/Tables.h"

REGISTER_SETTINGS(BlindDateSettings);
REGISTER_CONTENT_CHECK(BlindDateSettings);

void BlindDateSettings::Check(ContentFaults& faults) const {
    for (const AgeDependency& row : AgeDependencies) Tables::RequireAdultAges(faults, "NpcAge", {row.NpcAge});
}

// The first row that holds the age decides, cut to AgeDispersion on both sides: with the defaults,
// somebody of 20 meets ages from 18 to 30.
int BlindDateSettings::DrawAge(int characterAge) const {
    for (const AgeDependency& row : AgeDependencies)
        if (row.CharacterAge.Contains(static_cast<float>(characterAge)))
            return Range(std::max(row.NpcAge.Min, characterAge - AgeDispersion),
                         std::min(row.NpcAge.Max, characterAge + AgeDispersion))
                .GetRandom();
    return characterAge;
}
