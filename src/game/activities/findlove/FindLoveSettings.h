/*
 * Holds the tunable content of the activities for finding love. Those that ask for a stranger by a
 * form share StrangerSearchSettings with its count, adult age and age stages, while the others
 * stand on their own. Derived settings list only their own fields and name their base, and they
 * bring a Check of their own where they add a rule.
 */
#pragma once

#include "game/activities/findlove/Curve.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/person/PersonKinds.h"

/// For whoever asks for somebody by a form.
struct StrangerSearchSettings : Settings::Base {
    FIELDS(StrangerSearchSettings, CountPerIteration, AdultAge, ThirdPersonAgeStages, Text)
    std::int32_t CountPerIteration = 5, AdultAge = 18;
    // Whole years without gaps or overlaps: 25 ends the first stage and 26 opens the second. Check
    // wants each stage to hold adult ages.
    std::vector<Range> ThirdPersonAgeStages{{18, 25}, {26, 35}, {36, 50}, {51, 80}};
    LocalizedText Text;

    void Check(ContentFaults& faults) const;
};

struct LGBTDateSettings : StrangerSearchSettings {
    FIELDS_OF(LGBTDateSettings, StrangerSearchSettings, Cost)
    std::int32_t Cost = 100;
};

struct DattingAppSettings : StrangerSearchSettings {
    FIELDS_OF(DattingAppSettings, StrangerSearchSettings, Cost, NpcMoneyStages, NpcMaxMoney)
    std::int32_t Cost = 100;
    // Empty by default, which passes Check. A stage must lie below NpcMaxMoney, so with the
    // default 999999 is the highest allowed.
    std::vector<std::int32_t> NpcMoneyStages;
    std::int32_t NpcMaxMoney = 1000000; ///< never reached

    void Check(ContentFaults& faults) const;
};

/// Chances, conformity, enjoyment and the two thresholds of sympathy go from 0 to 1.
struct ThreesomeSexSettings : StrangerSearchSettings {
    FIELDS_OF(ThreesomeSexSettings, StrangerSearchSettings, PartnerRelationshipTypesToEnableActivity,
              PartnerAcceptionChanceByConformismCurve, PartnerDisagreementSympathyPenalty,
              PartnerDisagreementRelationshipPenalty, PartnerAcceptionChanceBonusByEnjoymentCurve,
              PartnerSympathyForPenalty, PartnerSympathyForAvoidPenalty, ThirdPersonAcceptionChanceBonus)
    std::vector<PersonalRelationshipType> PartnerRelationshipTypesToEnableActivity;
    Curve PartnerAcceptionChanceByConformismCurve;
    Range PartnerDisagreementSympathyPenalty, PartnerDisagreementRelationshipPenalty;
    // A curve without keys evaluates to 0, so an unfilled one gives no bonus.
    Curve PartnerAcceptionChanceBonusByEnjoymentCurve; ///< holds for the year
    float PartnerSympathyForPenalty = 0;               ///< below it, who refuses also leaves
    float PartnerSympathyForAvoidPenalty = 0;          ///< from it on, asking costs nothing
    float ThirdPersonAcceptionChanceBonus = 0;
};

struct HookUpSettings : Settings::Base {
    FIELDS(HookUpSettings, Age, CountPerIteration, SecretAgelogChance, Text)
    std::int32_t Age = 18, CountPerIteration = 10;
    // On a scale of 100, unlike the chances in ThreesomeSexSettings: 15 here would be 0.15 there.
    float SecretAgelogChance = 15; ///< in percent
    LocalizedText Text{"activities/findlove/HookUp"};
};

struct MasturbateSettings : Settings::Base {
    FIELDS(MasturbateSettings, Text, AgeMin, PerYears, HappinessRange, StressRange, MasturbateVariants)
    LocalizedText Text{"activities/findlove/Masturbate"};
    float AgeMin = 18, PerYears = 3;
    FloatRange HappinessRange{1, 2}, StressRange{1, 4};
    // Check refuses an empty list, as one of these is to be chosen.
    std::vector<std::string> MasturbateVariants{"early_night", "long_bath", "good_book", "imagination"}; ///< keys

    void Check(ContentFaults& faults) const;
};
