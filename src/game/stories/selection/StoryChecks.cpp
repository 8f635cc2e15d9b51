/*
 * Decides whether the character and the npcs meet the conditions of a story. The two main checks
 * join many small ones and stop at the first that fails. A group of conditions that the story
 * leaves unset passes, except that an unset absolute occupation still requires the character to be
 * out of prison. A kind of condition that is not supported is logged and counts as not met. The
 * tie between an npc and the character is a check of its own, so that a cast already chosen can be
 * tested on that alone.
 */
#include "game/stories/selection/StoryChecks.h"

#include "engine/ClassName.h"
#include "engine/Log.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/social/Marriage.h"

#include <algorithm>

using namespace Components;

namespace {

using AbsoluteOccupation = Stories::AbsoluteOccupationCheckSettings;

template<class T> bool IsListed(const std::vector<T>& list, T value) {
    return std::ranges::find(list, value) != list.end();
}

// Gives false so that a check can return it directly. Where several alternatives are listed,
// another one can still satisfy the condition.
template<class E> bool Unsupported(const char* what, E value) {
    engine::LogError("Not implemented " + (what + (" (" + reflect::NameOf(value))) + ") in story conditions");
    return false;
}

// A missing value lies in no range, not even in one that includes 0.
bool LiesIn(const FloatRange& range, std::optional<float> value) { return value && range.Contains(*value); }

// ---------------------------------------------------------------- where somebody works

template<class Kind> const Kind* OccupationAs(const Person& person) {
    // The cast matches derived classes as well, and it gives null for a person without an
    // occupation, so callers need no test of their own before it.
    return dynamic_cast<const Kind*>(person.CurrentOccupation.get());
}

// Null for anybody whose occupation is not a SimpleWorkService, such as a pupil or a prisoner. The
// occupation keeps ownership of the result.
const PositionConfiguration* PositionOf(const Person& person) {
    const auto* job = OccupationAs<SimpleWorkService>(person);
    return job ? job->PositionConfiguration.get() : nullptr;
}

std::optional<float> ProductivityValue(const Person& person) {
    auto productivity = WorldGenerator::ProductivityOf(person.CurrentOccupation.get());
    return productivity ? std::optional(productivity->Value()) : std::nullopt;
}

/// None when they are not in the career that is asked for.
std::optional<bool> CheckVipCareer(const PositionConfiguration* position, const AbsoluteOccupation& check) {
    // No value means that this question does not apply and the caller should go on to its other
    // checks. False is a real answer: the career is right but the rank is too low.
    if (check.VipCareerTier == VipCareerTierForStory::None || !position ||
        position->VipCareerType != check.VipCareerType)
        return std::nullopt;
    // All accepts any rank in the career; the other tiers need a high rank.
    return check.VipCareerTier == VipCareerTierForStory::All || position->HighRank;
}

SecurityLevel SecurityLevelAround(const Person& prisoner) {
    // Only an AdultPrison is asked for its level; for anybody elsewhere the answer is Minimum.
    return OccupationAs<AdultPrison>(prisoner) ? StorySubjects::Known().SecurityLevelOf(*prisoner.CurrentOccupation)
                                               : SecurityLevel::Minimum;
}

std::optional<StreetGangPlace> StreetGangOf(ecs::Entity person) { return StorySubjects::Known().StreetGangOf(person); }

bool HasListedRank(ecs::Entity person, const AbsoluteOccupation& check) {
    const auto* member = person.TryGet<GangMemberComponent>();
    if (!member) return false;
    // The rank is a plain number whose meaning depends on the type of gang, so the type has to be
    // known before the cast. Other types of gang match no list.
    if (member->GangType == GangType::MotoGang)
        return IsListed(check.MotoGangRanks, static_cast<MotoGangRank>(member->Rank()));
    return member->GangType == GangType::OrdinaryGang &&
           IsListed(check.GangRanks, static_cast<OrdinaryGangRank>(member->Rank()));
}

// ---------------------------------------------------------------- the character

bool CheckCharacterParameters(const Character& character, const std::vector<Stories::ParameterSettings>& checks) {
    return std::ranges::all_of(checks, [&](const Stories::ParameterSettings& check) {
        const Parameter* parameter = character.Parameters->Get(check.ParameterType);
        // The range is compared with Value() here but with NormalizedValue() for npcs, so a range
        // written for one is not necessarily right for the other. A parameter that is lacking
        // fails the check, while an empty list of checks passes.
        return parameter && check.ParameterValueRange.Contains(parameter->Value());
    });
}

// The provider is not const here, because Wealth and Popularity store their results in it on first
// use.
bool CheckCharacterCustomParameter(CharacterParametersProvider& me, const Stories::CustomParameterSettings& check) {
    const auto& [type, range] = check;
    switch (type) {
    case CustomParameterType::Productivity:
        return LiesIn(range, ProductivityValue(me.Character));
    case CustomParameterType::Money:
        return range.Contains(me.Money());
    case CustomParameterType::Wealth:
        return range.Contains(me.Wealth());
    case CustomParameterType::Popularity:
        // Without a main occupation there is no popularity, and the check fails whatever the
        // range.
        return LiesIn(range, me.Popularity());
    default:
        return Unsupported("custom parameter type", type);
    }
}

bool CheckCharacterAbsoluteOccupation(const CharacterParametersProvider& me, const AbsoluteOccupation& check) {
    const Character& character = me.Character;
    bool imprisoned = OccupationAs<Prison>(character) != nullptr;
    // An unset check is not neutral for the character: a prisoner gets only stories that ask for
    // some absolute occupation.
    if (!check.HasValue()) return !imprisoned;
    const PositionConfiguration* position = PositionOf(character);
    // The order matters. A matching VIP career settles the answer, even with false, before
    // vacancy, prison or gang are looked at.
    if (auto career = CheckVipCareer(position, check)) return *career;
    // A matching vacancy is enough, but a different one does not fail yet: the prison and gang
    // conditions below can still be met.
    if (check.VacancyType != VacancyTypeForStory::None && position && position->typeForStory == check.VacancyType)
        return true;
    // For a prisoner the answer is final here, so gang ranks are not considered. Any ignores the
    // security level, while AdultPrison needs the level to be equal.
    if (imprisoned)
        return check.PrisonType == PrisonType::Any ||
               (check.PrisonType == PrisonType::TeenPrison && OccupationAs<TeenPrison>(character)) ||
               (check.PrisonType == PrisonType::AdultPrison && OccupationAs<AdultPrison>(character) &&
                SecurityLevelAround(character) == check.SecurityLevel);
    // When a street gang is asked for, belonging to any of them is enough and the listed ranks are
    // not read.
    return check.StreetGangHasValue ? StreetGangOf(me.Entity).has_value() : HasListedRank(me.Entity, check);
}

bool Works(const CharacterParametersProvider& me, Stories::OccupationType type) {
    const PositionConfiguration* position = PositionOf(me.Character);
    switch (type) {
    case Stories::OccupationType::Jobless:
        return me.Character.IsJobless();
    case Stories::OccupationType::FullTimeJob:
        // A VIP career does not count as a full-time job; it is matched through the absolute
        // occupation instead.
        return position && !position->IsVipCareer();
    case Stories::OccupationType::PartTimeJob:
        return me.HasPartTimeJob();
    case Stories::OccupationType::Retirement:
        // Known but never met, so it returns false without logging an error.
        return false;
    default:
        return Unsupported("occupation type", type);
    }
}

bool CheckCharacterOccupation(const CharacterParametersProvider& me, const Stories::OccupationCheckSettings& check) {
    // Kinds of work and kinds of education are alternatives, and one match is enough. A story
    // listing both Jobless and a school type accepts a jobless character who does not study.
    if (!check.HasValue() || std::ranges::any_of(check.OccupationTypes, [&](auto type) { return Works(me, type); }))
        return true;
    const auto* school = OccupationAs<EducationService>(me.Character);
    // CommunityCollege in the list also admits any student in higher education, whatever the type
    // of their own school.
    return school && (IsListed(check.EducationTypes, school->Type) ||
                      (IsListed(check.EducationTypes, EducationType::CommunityCollege) &&
                       me.Character.IsHigherEducationStudent()));
}

bool CheckCharacterDogs(const CharacterParametersProvider& me, const Stories::DogsCheckSettings& check) {
    return !check.HasValue() || (!me.Dogs.empty() && IsListed(check.Sizes, me.Dogs.front().Size));
}

// ---------------------------------------------------------------- everybody else

bool IsToMe(const Npc& npc, StoryRelationshipType type) {
    // Former ties are read from the previous relationship alone, without regard to what the npc is
    // to the character now. ExSpouse corresponds to Partner there.
    auto was = [&](PersonalRelationshipType before) { return npc.PreviousPersonalRelationship == before; };
    // clang-format off
    switch (type) {
    case StoryRelationshipType::Crush: return npc.IsCrush();
    case StoryRelationshipType::ExSignificantOther: return was(PersonalRelationshipType::SignificantOther);
    case StoryRelationshipType::ExSpouse: return was(PersonalRelationshipType::Partner);
    case StoryRelationshipType::ExLovers: return was(PersonalRelationshipType::Lover);
    case StoryRelationshipType::ExFriend: return was(PersonalRelationshipType::Friend);
    case StoryRelationshipType::ExEngaged: return was(PersonalRelationshipType::Engaged);
    default: return Unsupported("story relationship type", type);
    }
    // clang-format on
}

bool CheckNpcRelationship(const Npc& npc, const Stories::RelationshipTypeCheckSettings& check) {
    // The three lists are alternatives: with one family type and Crush listed, either a relative
    // of that type or a crush passes.
    return !check.HasValue() || IsListed(check.FamilyRelationshipTypes, npc.FamilyRelationship) ||
           IsListed(check.PersonalRelationshipTypes, npc.PersonalRelationship()) ||
           std::ranges::any_of(check.StoryRelationshipTypes, [&](auto type) { return IsToMe(npc, type); });
}

// A head belongs to the gang too, so asking for any member means comparing with No rather than
// with Member.
enum class InMyGang { No, Member, Head };

InMyGang PlaceInMyGang(ecs::Entity me, ecs::Entity npc) {
    auto myStreet = StreetGangOf(me), theirStreet = StreetGangOf(npc);
    // A shared type of street gang settles the matter. Otherwise both need a GangMemberComponent
    // with the same gang id.
    if (myStreet && theirStreet && myStreet->StreetGangType == theirStreet->StreetGangType)
        return theirStreet->IsLeader ? InMyGang::Head : InMyGang::Member;
    const auto *mine = me.TryGet<GangMemberComponent>(), *theirs = npc.TryGet<GangMemberComponent>();
    if (!mine || !theirs || mine->GangId != theirs->GangId) return InMyGang::No;
    return theirs->Rank() == static_cast<int>(OrdinaryGangRank::Boss) ? InMyGang::Head : InMyGang::Member;
}

bool HasRole(const CharacterParametersProvider& me, const StoryPerson& person, RelativeOccupationType type) {
    const Npc& npc = *person.Npc;
    switch (type) {
    case RelativeOccupationType::Classmate:
        return npc.IsClassmate(me.Character);
    case RelativeOccupationType::Colleague:
        // The head of the character's own gang counts as a colleague as well as a superior. At
        // work the two are kept apart: a boss is not a colleague.
        if (PlaceInMyGang(me.Entity, person.Entity) != InMyGang::No) return true;
        // Cellmates are considered only for a character without a position, since a position
        // already decides the answer here.
        if (PositionOf(me.Character)) return npc.IsCoWorker(me.Character) && !npc.IsBoss();
        return OccupationAs<Prison>(me.Character) && npc.IsCellmate(me.Character);
    case RelativeOccupationType::HigherInPosition:
        return npc.IsTeacher() || npc.IsBoss() || npc.IsProfessor() ||
               PlaceInMyGang(me.Entity, person.Entity) == InMyGang::Head;
    default:
        return Unsupported("npc occupation type", type);
    }
}

bool CheckNpcRelativeOccupation(const CharacterParametersProvider& me, const StoryPerson& person,
                                const Stories::RelativeOccupationCheckSettings& check) {
    return !check.HasValue() ||
           std::ranges::any_of(check.OccupationTypes, [&](auto type) { return HasRole(me, person, type); });
}

bool CheckNpcAbsoluteOccupation(const StoryPerson& person, const AbsoluteOccupation& check) {
    if (!check.HasValue()) return true;
    const Npc& npc = *person.Npc;
    const PositionConfiguration* position = PositionOf(npc);
    // Stricter than for the character: when the npc has a position, a different vacancy ends the
    // check with false, and neither career nor gang rank can make up for it.
    if (check.VacancyType != VacancyTypeForStory::None && position) return position->typeForStory == check.VacancyType;
    if (auto career = CheckVipCareer(position, check)) return *career;
    if (check.PrisonType != PrisonType::None && OccupationAs<Prison>(npc)) {
        if (check.PrisonType == PrisonType::TeenPrison) return OccupationAs<TeenPrison>(npc) != nullptr;
        // The security level matters only when the story has set one.
        return check.PrisonType == PrisonType::Any || !check.SecurityLevelHasValue ||
               SecurityLevelAround(npc) == check.SecurityLevel;
    }
    // Being in a street gang and having a listed rank are alternatives here, so an npc outside the
    // street gangs can still pass by rank.
    return (check.StreetGangHasValue && StreetGangOf(person.Entity)) || HasListedRank(person.Entity, check);
}

bool CheckNpcGender(const Character& character, const Npc& npc, const Stories::NpcGenderCheckSettings& check) {
    return !check.HasValue() || IsListed(check.Genders, npc.Gender) ||
           std::ranges::any_of(check.RelativeNpcGenderTypes, [&](RelativeGenderType type) {
               // Same is the one relative gender that is supported. It is tried only after the
               // explicit list has not matched.
               return type == RelativeGenderType::Same ? npc.Gender == character.Gender
                                                       : Unsupported("relative npc gender type", type);
           });
}

bool CheckNpcAge(const Npc& npc, const Stories::AgeCheckSettings& check) {
    // Age ranges are alternatives and are compared with whole years: an npc of 17 and a half is
    // taken as 17.
    return !check.HasValue() || std::ranges::any_of(check.AgeRanges, [&](const Range& range) {
        return range.Contains(static_cast<float>(npc.AgeInYears()));
    });
}

bool CheckNpcParameters(const Npc& npc, const std::vector<Stories::ParameterSettings>& checks) {
    return std::ranges::all_of(checks, [&](const Stories::ParameterSettings& check) {
        const Parameter* parameter = npc.Parameters->Get(check.ParameterType);
        return parameter && check.ParameterValueRange.Contains(parameter->NormalizedValue());
    });
}

/// An orphan or a prisoner has none, which no story should ask for.
std::optional<float> NpcProductivity(const Npc& npc) {
    auto productivity = ProductivityValue(npc);
    // Somebody without an occupation simply has no productivity. The warning is for an occupation
    // that offers none; in both cases a productivity range then fails.
    if (const auto& occupation = npc.CurrentOccupation; occupation && !productivity)
        engine::LogWarning("Not implemented occupation type (" + engine::ClassName(typeid(*occupation)) +
                           ") in story conditions");
    return productivity;
}

bool CheckNpcCustomParameter(const StoryPerson& person, const Stories::CustomParameterSettings& check) {
    const auto& [type, range] = check;
    if (type == CustomParameterType::Productivity) return LiesIn(range, NpcProductivity(*person.Npc));
    // Npcs support only productivity and money; wealth and popularity are for the character alone
    // and count as not met here.
    if (type != CustomParameterType::Money) return Unsupported("custom parameter type", type);
    const Wallet* wallet = person.Entity.TryGet<Wallet>();
    // An npc without a wallet has 0, so a range that includes 0 accepts them, unlike a missing
    // productivity.
    return range.Contains(wallet ? wallet->Money->Value() : 0);
}

} // namespace

std::string StoryChecks::ChooseAsset(const CharacterParametersProvider& me, const Stories::AssetsCheckSettings& check) {
    return check.HasValue() ? StorySubjects::Known().ChooseAsset(me.World, me.Character, check) : "";
}

bool StoryChecks::CheckCharacterConditions(CharacterParametersProvider& me, const CharacterConditionsSettings& asked) {
    // HasValue is asked before Has, because an unset flag would otherwise be looked up and fail
    // the story. The assets need the same order: with no assets asked for, ChooseAsset has nothing
    // to name, and that would read as a failure.
    return (!asked.StoryFlagCheckSettings.HasValue() || me.Has(asked.StoryFlagCheckSettings.StoryFlag)) &&
           CheckCharacterParameters(me.Character, asked.ParametersCheckSettings) &&
           std::ranges::all_of(asked.CustomParametersCheckSettings,
                               [&](const auto& check) { return CheckCharacterCustomParameter(me, check); }) &&
           CheckCharacterAbsoluteOccupation(me, asked.AbsoluteOccupationCheckSettings) &&
           CheckCharacterOccupation(me, asked.OccupationCheckSettings) &&
           (!asked.AssetsCheckSettings.HasValue() || !ChooseAsset(me, asked.AssetsCheckSettings).empty()) &&
           CheckCharacterDogs(me, asked.DogsCheckSettings) &&
           !(asked.MaritalStatusCheckSettings.IsNeedUnmarried && IsMarried());
}

// The person must have an Npc, so an empty place from StoryCast::Recall may not be passed in. The
// tie is tested first, which spares most of the work for people who are nothing like what is
// asked. Romantic rules out relatives, and Couple needs BothConnect to hold between the character
// and the npc.
bool StoryChecks::CheckNpcConditions(const CharacterParametersProvider& me, const StoryPerson& person,
                                     const NpcConditionsSettings& asked) {
    const Npc& npc = *person.Npc;
    return CheckNpcTie(npc, asked) && CheckNpcRelativeOccupation(me, person, asked.RelativeOccupationCheckSettings) &&
           CheckNpcAbsoluteOccupation(person, asked.AbsoluteOccupationCheckSettings) &&
           CheckNpcGender(me.Character, npc, asked.GenderCheckSettings) && CheckNpcAge(npc, asked.AgeCheckSettings) &&
           CheckNpcParameters(npc, asked.ParametersCheckSettings) &&
           std::ranges::all_of(asked.CustomParametersCheckSettings,
                               [&](const auto& check) { return CheckNpcCustomParameter(person, check); }) &&
           !(asked.Romantic && npc.IsFamilyMember()) && !(asked.Couple && !me.Character.BothConnect(npc));
}

// Both groups have to hold, while inside each group one match is enough. StoryCast::StillFits
// calls this alone, so a condition added here also applies to stories that have already been cast.
bool StoryChecks::CheckNpcTie(const Npc& npc, const NpcConditionsSettings& asked) {
    return CheckNpcRelationship(npc, asked.RelativeCheckSettings) &&
           CheckNpcRelationship(npc, asked.RelationshipTypeCheckSettings);
}
