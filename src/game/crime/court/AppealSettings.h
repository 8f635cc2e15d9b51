#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

/// For each firm: the chance of a release, else the chance of a shorter term, and by how many years. In percent.
struct PrisonAppealSettings : Settings::Base {
    FIELDS(PrisonAppealSettings, LocalizedText, PeriodicityYears, FreeFullChance, FreeYearsChance, FreeYears,
           PaidFullChance, PaidYearsChance, PaidYears, EliteFullChance, EliteYearsChance, EliteYears)
    ::LocalizedText LocalizedText{"crime/PrisonAppeal"};
    float PeriodicityYears = 0; ///< between two appeals
    float FreeFullChance = 0, FreeYearsChance = 0;
    Range FreeYears;
    float PaidFullChance = 0, PaidYearsChance = 0;
    Range PaidYears;
    float EliteFullChance = 0, EliteYearsChance = 0;
    Range EliteYears;
};
