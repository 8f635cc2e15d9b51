/*
 * Draws one entry of `KidTexts` and lets the localization pick the wording for it.
 */
#include "game/model/KidsSettings.h"

#include "engine/Random.h"
#include "game/core/LocalizationProvider.h"

REGISTER_SETTINGS(KidsSettings);

std::string KidsSettings::GetKidText() const {
    int drawn = engine::Single<engine::Random>().Whole(static_cast<int>(KidTexts.size()));
    return LocalizationProvider::GetRandom(KidTexts[static_cast<std::size_t>(drawn)]);
}
