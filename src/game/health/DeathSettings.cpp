/*
 * Draws a random common text for a death type from the configured lists, preferring the wording of
 * a voice to the plain key.
 */
#include "game/health/DeathSettings.h"

#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"

REGISTER_SETTINGS(DeathSettings);

std::string DeathSettings::Draw(const std::vector<DeathTexts>& texts, ::DeathType type,
                                const std::vector<std::string>& voices) {
    // An entry without keys is passed over, so a later one of the same type can still answer.
    for (const DeathTexts& candidate : texts) {
        if (candidate.DeathType != type || candidate.Text.empty()) continue;
        const std::string key = Extensions::GetRandomElement(candidate.Text);
        for (const std::string& voice : voices)
            if (LocalizationProvider::Has({}, key + "/" + voice))
                return LocalizationProvider::GetRandom(key + "/" + voice);
        return LocalizationProvider::GetRandom(key);
    }
    return {};
}
