/*
 * Describes the outcome of an answer as plain data: changes to the character, changes to the
 * people in the story's slots, and people who are newly brought in. StoryResult holds these three
 * together, and the same PersonChanges record serves both the character and the others. The values
 * of the first enum have gaps: after AddAFriend at 13 comes 16, and after Inc5DogHealth at 38
 * comes 41. A new name put in the middle would shift those behind it up to the next fixed number.
 */
#pragma once

#include "game/stories/packs/StoryConditions.h"

// What an answer does.

ENUM(StoryResultPersonFlagChange, None, AddASignificantOther, AddASpouse, BreakUp, Divorce, LoseAFriend, LoseAnEnemy,
     Rumble, Sex, Expelled, Fired, DropOut, Promotion, AddAFriend, IncRankSG = 16, DecRankSG, NpcIsAngry,
     NpcInitiatesRomance, NpcWaitsForRomance, AddStanding, DecStanding, GetCheapCar, GetMidPriceCar, GetCheapJewelry,
     GetMidPriceJewelry, GetExpensiveJewelry, GetCheapHouse, GetMidPriceHouse, GetExpensiveHouse, DamageTheChosenAsset,
     LoseTheChosenAsset, LoseJewelry, LoseCar, Dec5DogHealth, Dec10DogHealth, Dec25DogHealth, Inc5DogHealth,
     Dec5DogHappiness = 41, Inc5DogHappiness, Dec5DogTraining, Inc5DogTraining, DogDeath)
ENUM(StoryResultPersonCrimeFlagChange, None, SentenceExtendedBy5Years, EscapeThePrison, DangerPlus20, DangerPlus5,
     DangerMinus20, DangerMinus5, DiligencePlus20, DiligencePlus5, DiligenceMinus20, DiligenceMinus5, RespectPlus20,
     RespectPlus5, RespectMinus20, RespectMinus5, RespectPlus5DangerPlus5DiligenceMinus5,
     RespectMinus5DangerMinus5DiligencePlus5)
ENUM(RelativeSexualityType, None, Same)

/// Only between adults who are no kin.
bool IsRomantic(StoryResultPersonFlagChange flag);

// One template for both kinds of parameter. The two aliases below are distinct types, so a custom
// change cannot slip into a list of regular ones.
template<class T> struct ParameterChange {
    T ParameterType = {};
    float ValueDelta = 0;
};
using RegularParameterChange = ParameterChange<ParameterType>;
using CustomParameterChange = ParameterChange<CustomParameterType>;

// Holds one flag and one crime flag, but any number of parameter changes. That is why a mix of
// danger, diligence and respect needs an enumerator of its own.
struct PersonChanges {
    StoryResultPersonFlagChange FlagChange = StoryResultPersonFlagChange::None;
    StoryResultPersonCrimeFlagChange CrimeFlagChange = StoryResultPersonCrimeFlagChange::None;
    std::vector<RegularParameterChange> RegularParametersChanges;
    std::vector<CustomParameterChange> CustomParametersChanges;

    Stories::StringValues GetChangesStringValues() const;
};

/// Somebody whom an answer brings into the character's life.
struct NpcGenerationSettings {
    // The leading "::" names the global type; without it the member of the same name would clash
    // with its own type.
    struct RelationshipTypeSettings {
        ::PersonalRelationshipType PersonalRelationshipType = ::PersonalRelationshipType::None;
        ::StoryRelationshipType StoryRelationshipType = ::StoryRelationshipType::None;
    } RelationshipType;
    struct OccupationTypeSettings {
        ::RelativeOccupationType RelativeOccupationType = ::RelativeOccupationType::None;
    } OccupationType;
    // Relative to the character: from 0 to 3 for somebody of 20 means 20 to 23.
    Range AgeRange; ///< years older than the character
    // Can hold a fixed value or one relative to the character; by default neither is set. The
    // gender below is built the same way.
    struct SexualityTypeSettings {
        std::optional<::Sexuality> Sexuality;
        RelativeSexualityType RelativeSexuality = RelativeSexualityType::None;
    } SexualityType;
    struct GenderTypeSettings {
        std::optional<Genders> Gender;
        RelativeGenderType RelativeGender = RelativeGenderType::None;
    } GenderType;
    /// Ranges to draw from, in each parameter's own scale.
    std::vector<Stories::ParameterSettings> ParametersSettings;
    std::vector<Stories::CustomParameterSettings> CustomParametersSettings;

    bool IsPartner() const;
    // Looks at the story relationship alone; the personal one has no say.
    bool IsCrush() const { return RelationshipType.StoryRelationshipType == StoryRelationshipType::Crush; }
    Stories::StringValues GetSettingsStringValues() const;
};

struct StoryResult {
    PersonChanges CharacterChanges;
    std::vector<PersonChanges> NpcsChanges; ///< in the order of the slots
    // Apart from the changes above, which are for people who already fill a slot.
    std::vector<NpcGenerationSettings> NpcsGenerationSettings;

    std::string ToStringForLog() const;
};
