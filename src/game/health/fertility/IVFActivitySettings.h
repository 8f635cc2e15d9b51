#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

struct IVFActivitySettings : Settings::Base {
    FIELDS(IVFActivitySettings, Cost, AccessAge, MaxAge, MinComformizmForHetero, MinComformizmForHomo, ChanceTripleKid,
           ChanceDoubleKid, FertilityBonus, ChanceInfertilePregnancy, ClinicsCount, Text)
    Range Cost;
    std::int32_t AccessAge = 18;
    std::int32_t MaxAge = 0; ///< from it on the clinic says no
    /// A partner whose conformity is above it refuses.
    std::int32_t MinComformizmForHetero = 0, MinComformizmForHomo = 0;
    /// In percent, on top of the usual chances.
    std::int32_t ChanceTripleKid = 0, ChanceDoubleKid = 0;
    // No rule reads these two.
    Range FertilityBonus;
    float ChanceInfertilePregnancy = 0.3f;
    std::int32_t ClinicsCount = 2;
    LocalizedText Text{"health/IVFActivity"};

    void Check(ContentFaults& faults) const;
};
