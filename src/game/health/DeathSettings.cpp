#include "game/health/DeathSettings.h"

#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"

REGISTER_SETTINGS(DeathSettings);

std::string DeathSettings::Draw(const std::vector<DeathTexts>& texts, ::DeathType type) {
    for (const DeathTexts& candidate : texts)
        if (candidate.DeathType == type && !candidate.Text.empty())
            return LocalizationProvider::GetRandom(Extensions::GetRandomElement(candidate.Text));
    return {};
}
