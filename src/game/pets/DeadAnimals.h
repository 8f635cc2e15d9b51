/*
 * Holds the texts, icon and ranges used when a pet dies and is mourned.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

struct DeadAnimalSettings : Settings::Base {
    FIELDS(DeadAnimalSettings, Localization, Icon, HappinessReduce, DeathReasonIndexes)
    LocalizedText Localization{"pets/DeadAnimal"};
    std::string Icon = "🕯️";
    // Happiness points that one mourning takes, drawn each time.
    Range HappinessReduce{5, 15};
    /// Each has its texts "content0/death" and "log0/death".
    Range DeathReasonIndexes{0, 7};

    static const DeadAnimalSettings& Get() { return SettingsProvider::Get<DeadAnimalSettings>(); }
    // Draws at random, so repeated calls may differ.
    std::string Text(std::string_view key) const { return LocalizationProvider::GetRandom(Localization, key); }
};
