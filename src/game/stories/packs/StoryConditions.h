/*
 * Plain data that says who a story is for: one CharacterConditionsSettings for the character and
 * one NpcConditionsSettings for a slot. Both are put together from small check structs, most of
 * which have a HasValue that tells whether anything was asked. Nothing here compares a person with
 * the conditions. The story index reads age, gender and sexuality from them to file headers, and
 * the GetConditionsStringValues methods turn the checks into labelled text.
 */
#pragma once

#include "game/core/Range.h"
#include "game/model/animals/DogKinds.h"
#include "game/model/assets/AssetTypes.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/occupation/underworld/SecurityLevel.h"
#include "game/model/person/Character.h"

// When a story may be told. A check without a value asks for nothing; the entries of its lists are alternatives.

ENUM(StoryFlag, None, Cheater, BreakUp, Divorce, Promotion, LostAFriend, GotUnfriended, Respect0, Respect75, Danger0,
     Danger75, Diligence0, Diligence75, Respect0Danger75, Respect0Danger0, Respect75Danger0, Respect75Danger75,
     ChangedGender)
ENUM(RelativeOccupationType, None, Classmate, Colleague, HigherInPosition)
ENUM(StoryRelationshipType, None, Crush, ExSignificantOther, ExSpouse, ExLovers, ExFriend, ExEngaged)
ENUM(RelativeGenderType, None, Same, Else)
ENUM(PrisonType, None, TeenPrison, AdultPrison, Any)

namespace Stories {

ENUM(OccupationType, None, Jobless, FullTimeJob, PartTimeJob, Retirement)

/// Labels and values, for the diary of who turns on `InfoAboutStory`.
using StringValues = std::vector<std::pair<std::string, std::string>>;

// Inline, so the structs can be named directly in Stories, as in Stories::AgeCheckSettings,
// without spelling out this inner namespace.
inline namespace ConditionsCheckSettings {

struct OccupationCheckSettings {
    std::vector<OccupationType> OccupationTypes;
    std::vector<EducationType> EducationTypes;
    // One filled list is enough: with EducationTypes set and OccupationTypes empty the check still
    // counts as asked.
    bool HasValue() const { return !OccupationTypes.empty() || !EducationTypes.empty(); }
};

struct AbsoluteOccupationCheckSettings {
    VacancyTypeForStory VacancyType = VacancyTypeForStory::None;
    VipCareerTierForStory VipCareerTier = VipCareerTierForStory::None;
    ::VipCareerType VipCareerType = ::VipCareerType::None;
    ::PrisonType PrisonType = ::PrisonType::None;
    // SecurityLevel starts at Minimum, which is also a level a story can ask for, so the value
    // alone can't show whether it was asked. Set this flag together with the level, or the level
    // is ignored by HasValue and left out of the description.
    bool SecurityLevelHasValue = false;
    ::SecurityLevel SecurityLevel = ::SecurityLevel::Minimum;
    std::vector<OrdinaryGangRank> GangRanks;
    std::vector<MotoGangRank> MotoGangRanks;
    bool StreetGangHasValue = false;

    // Looks at the two rank lists alone. StreetGangHasValue is a separate request, which HasValue
    // adds on its own.
    bool AsksForGang() const { return !GangRanks.empty() || !MotoGangRanks.empty(); }
    bool HasValue() const {
        return VacancyType != VacancyTypeForStory::None || VipCareerTier != VipCareerTierForStory::None ||
               VipCareerType != ::VipCareerType::None || PrisonType != ::PrisonType::None || SecurityLevelHasValue ||
               AsksForGang() || StreetGangHasValue;
    }
};

struct GenderCheckSettings {
    std::vector<::Genders> Genders;
    bool HasValue() const { return !Genders.empty(); }
};

struct NpcGenderCheckSettings {
    std::vector<::Genders> Genders;
    // Same or Else depends on another person's gender, while Genders names the accepted ones
    // outright. Either list makes the check count as asked.
    std::vector<RelativeGenderType> RelativeNpcGenderTypes;
    bool HasValue() const { return !Genders.empty() || !RelativeNpcGenderTypes.empty(); }
};

struct SexualityCheckSettings {
    std::vector<Sexuality> Sexualities;
    bool HasValue() const { return !Sexualities.empty(); }
};

struct AgeCheckSettings {
    // Both ends belong to the range when the index looks up an age: with 13 to 17 and 30 to 40,
    // the ages 13, 17 and 35 fit and 20 does not.
    std::vector<Range> AgeRanges; ///< whole years
    bool HasValue() const { return !AgeRanges.empty(); }
};

// The field has the same name as its type, so the type is written with a leading ::. Unqualified,
// the name would change its meaning inside the struct, which C++ does not allow.
struct StoryFlagCheckSettings {
    ::StoryFlag StoryFlag = ::StoryFlag::None;
    bool HasValue() const { return StoryFlag != ::StoryFlag::None; }
};

struct RelationshipTypeCheckSettings {
    std::vector<FamilyRelationshipType> FamilyRelationshipTypes;
    std::vector<PersonalRelationshipType> PersonalRelationshipTypes;
    std::vector<StoryRelationshipType> StoryRelationshipTypes;
    bool HasValue() const {
        return !FamilyRelationshipTypes.empty() || !PersonalRelationshipTypes.empty() ||
               !StoryRelationshipTypes.empty();
    }
};

struct RelativeOccupationCheckSettings {
    std::vector<RelativeOccupationType> OccupationTypes;
    bool HasValue() const { return !OccupationTypes.empty(); }
};

struct AssetsCheckSettings {
    std::vector<CarAssetType> CarAssetTypes;
    std::vector<RealEstateAssetType> RealEstateAssetTypes;
    bool HasValue() const { return !CarAssetTypes.empty() || !RealEstateAssetTypes.empty(); }
};

struct DogsCheckSettings {
    std::vector<AnimalSize> Sizes;
    bool HasValue() const { return !Sizes.empty(); }
};

struct MaritalStatusCheckSettings {
    // False asks for nothing, so the flag is its own test and the struct has no HasValue.
    bool IsNeedUnmarried = false;
};

/// In the parameter's own scale for the character, from 0 to 1 for an NPC.
struct ParameterSettings {
    ::ParameterType ParameterType = {};
    // There is no unset state here: an entry in the list is itself the request, and an empty list
    // asks for nothing.
    FloatRange ParameterValueRange;
};
struct CustomParameterSettings {
    CustomParameterType ParameterType = {};
    FloatRange ParameterValueRange;
};

} // namespace ConditionsCheckSettings
} // namespace Stories

// The index reads age, gender and sexuality once, when it files the header. Changing them
// afterwards would leave the story under its old keys, so they have to be final by then. The other
// checks play no part in that filing.
struct CharacterConditionsSettings {
    Stories::OccupationCheckSettings OccupationCheckSettings;
    Stories::AbsoluteOccupationCheckSettings AbsoluteOccupationCheckSettings;
    Stories::GenderCheckSettings GenderCheckSettings;
    Stories::SexualityCheckSettings SexualityCheckSettings;
    Stories::StoryFlagCheckSettings StoryFlagCheckSettings;
    Stories::AgeCheckSettings AgeCheckSettings;
    std::vector<Stories::ParameterSettings> ParametersCheckSettings;
    std::vector<Stories::CustomParameterSettings> CustomParametersCheckSettings;
    Stories::AssetsCheckSettings AssetsCheckSettings;
    Stories::DogsCheckSettings DogsCheckSettings;
    Stories::MaritalStatusCheckSettings MaritalStatusCheckSettings;

    Stories::StringValues GetConditionsStringValues() const;
};

/// One slot of a story: who may take it.
struct NpcConditionsSettings {
    bool UnexistenceRequired = false; ///< there must be no such person; the slot stays empty
    // Two separate checks of one type, described as "Relative relationship" and "Relationship".
    // The compiler won't notice if they are swapped.
    Stories::RelationshipTypeCheckSettings RelativeCheckSettings, RelationshipTypeCheckSettings;
    Stories::RelativeOccupationCheckSettings RelativeOccupationCheckSettings;
    Stories::AbsoluteOccupationCheckSettings AbsoluteOccupationCheckSettings;
    Stories::NpcGenderCheckSettings GenderCheckSettings;
    Stories::AgeCheckSettings AgeCheckSettings;
    std::vector<Stories::ParameterSettings> ParametersCheckSettings;
    std::vector<Stories::CustomParameterSettings> CustomParametersCheckSettings;
    std::string Known;     ///< the name under which an earlier story brought them; `Generosity` is what is checked
    bool Romantic = false; ///< an answer may lead to romance with them, so they are no kin
    bool Couple = false;   ///< an answer may make us a couple, so each could love the other

    Stories::StringValues GetConditionsStringValues() const;
};
