#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"

/// Chances are from 0 to 1.
struct SpermDonorSettings : Settings::Base {
    /// That a spouse of this conformity says no.
    struct Refusal {
        FIELDS(Refusal, Conformity, Chance)
        Range Conformity;
        float Chance = 0;
    };
    FIELDS(SpermDonorSettings, AgeMin, AgeMax, FemalePriceMultiplier, VisitsPerYear, ClinicsCount, DonorFertility,
           MaleSmarts, MaleLooks, ChanceSpermNotRequired, DiseaseRejectChance, CriminalRecordRejectChance, Price,
           EuropeanRaceInterval, AsianRaceInterval, DivorceRelationshipDec, ApologizeRelationshipDec, PartnerConformity,
           Text)
    std::int32_t AgeMin = 18, AgeMax = 45;    ///< an older man is turned down
    std::int32_t FemalePriceMultiplier = 100; ///< she pays so many times what he is paid
    std::int32_t VisitsPerYear = 1, ClinicsCount = 2;
    std::int32_t DonorFertility = 100;
    float MaleSmarts = 30, MaleLooks = 30; ///< the least that donors have
    float ChanceSpermNotRequired = 0.1f, DiseaseRejectChance = 0.2f, CriminalRecordRejectChance = 0.5f;
    Range Price;
    Range EuropeanRaceInterval, AsianRaceInterval; ///< of 0 to 99, without their upper ends
    Range DivorceRelationshipDec, ApologizeRelationshipDec;
    std::vector<Refusal> PartnerConformity;
    LocalizedText Text{"health/SpermDonor"};

    const Refusal* RefusalAt(float conformity) const;
    void Check(ContentFaults& faults) const;
};
