#include "game/activities/findlove/BlindDateSettings.h"

REGISTER_SETTINGS(BlindDateSettings);

int BlindDateSettings::DrawAge(int characterAge) const {
    for (const AgeDependency& row : AgeDependencies)
        if (row.CharacterAge.Contains(static_cast<float>(characterAge)))
            return Range(std::max(row.NpcAge.Min, characterAge - AgeDispersion),
                         std::min(row.NpcAge.Max, characterAge + AgeDispersion))
                .GetRandom();
    return characterAge;
}
