/*
 * Holds the tunable numbers of the hunt for an escapee, with the methods that turn them into
 * chances. One group makes up the yearly search chance, which falls with time; the other is looked
 * up for each person the escapee meets.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/person/PersonKinds.h"
#include "game/model/person/record/Crime.h"

// Order matters where ranges overlap, since the first row containing the value wins.
struct RangeAndChanceCatch {
    FIELDS(RangeAndChanceCatch, Range, Chance)
    ::Range Range;
    float Chance = 0;
};
struct PersonalRelationshipTypeAndChanceCatch {
    FIELDS(PersonalRelationshipTypeAndChanceCatch, Type, Chance)
    PersonalRelationshipType Type = PersonalRelationshipType::None;
    float Chance = 0;
};

/// Chances are from 0 to 1.
struct EscapeeSearchSettings : Settings::Base {
    FIELDS(EscapeeSearchSettings, _baseChance, _bonusChance, _mostDangerousCrimeTypes, _minEmbezzlementValue,
           _decreaseChancePerYear, ActivityChance, AdditionalSentenceYears, RequirementKidYears, conformityChances,
           relationshipChances, _personalRelationshipTypeAndChances, _familyBonusChance, _exSpecialRelationshipTest,
           CaughtIcon, Text)
    float _baseChance = 0.3f, _bonusChance = 0.15f;
    // Any of these lifts the starting chance from 0.3 to 0.45.
    std::vector<CrimeType> _mostDangerousCrimeTypes{CrimeType::Murder, CrimeType::PrisonMurder, CrimeType::Hitman};
    // From this amount on, embezzlement earns the same bonus as the dangerous crimes.
    float _minEmbezzlementValue = 500000;
    // Taken off for each full year since the escape: a plain 0.3 is used up after about 30 years,
    // 0.45 after about 45.
    float _decreaseChancePerYear = 0.01f;
    float ActivityChance = 0.3f; ///< on taking a job
    Range AdditionalSentenceYears{2, 5};
    float RequirementKidYears = 18; ///< who reports is older
    // These are rolled whenever the escapee has to do with somebody.
    std::vector<RangeAndChanceCatch> conformityChances{{{71, 100}, 0.03f}}, relationshipChances{{{0, 29}, 0.06f}};
    // The Ex row counts only while the relationship is not above _exSpecialRelationshipTest.
    std::vector<PersonalRelationshipTypeAndChanceCatch> _personalRelationshipTypeAndChances{
        {PersonalRelationshipType::Enemy, 0.2f}, {PersonalRelationshipType::Ex, 0.08f}};
    // Negative, so relatives work in the escapee's favour. It is returned for each family type
    // except None.
    float _familyBonusChance = -0.03f;
    float _exSpecialRelationshipTest = 60;
    std::string CaughtIcon = "🚔";
    LocalizedText Text{"crime/EscapeeSearch"};

    /// Of a year's search; at 0 or below it is given up.
    float Chance(CrimeType crimeType, float damageAmount, WorldDate escapeDate) const;
    float GetChanceByConformity(float conformity) const;
    float GetChanceByRelationship(float relationship) const;
    float GetChanceByPersonalRelationship(PersonalRelationshipType type, float relationship) const;
    float GetChanceByFamilyRelationship(FamilyRelationshipType type) const;
};
