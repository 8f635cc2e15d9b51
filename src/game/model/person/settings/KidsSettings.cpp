/*
 * Picks one of the KidTexts keys at random, then a random text for it.
 */
#include "game/model/person/settings/KidsSettings.h"

#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"

REGISTER_SETTINGS(KidsSettings);

std::string KidsSettings::GetKidText() const {
    return LocalizationProvider::GetRandom(Extensions::GetRandomElement(KidTexts));
}
