/*
 * Answers what an NPC is to the character and puts it into words. Roles such as teacher, boss or
 * gang member are not stored in the NPC: EntityIn searches the queries in Filters for an entity
 * with the same person id, so without Filters these answers are negative. Ties such as classmate
 * or coworker come from comparing the two occupations. The label methods build on these checks and
 * use an empty string for "nothing to say", which lets callers fall through to the next label.
 */
#include "game/model/person/Npc.h"

#include "engine/Text.h"
#include "game/core/CommonUtils.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/looks/Emotions.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Organization.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/Tracker.h"

using namespace Components;

namespace {

std::string Label(std::string_view key) { return LocalizationProvider::GetRandom(key); }
// Any gender other than male takes the first key.
std::string Label(Genders gender, std::string_view others, std::string_view male) {
    return Label(gender == Genders::Male ? male : others);
}

/// What English calls a friend may be another word for a woman.
std::string Label(Genders gender, const std::string& key) {
    // An empty text under the key with "/female" means there is no separate word, and the plain
    // key is used.
    std::string hers = gender == Genders::Female ? LocalizationProvider::TryGetRandom(key + "/female") : "";
    return hers.empty() ? Label(key) : hers;
}

// Relationships without a case, such as None, Enemy and Ex, give an empty string, and ExType
// relies on that.
std::string CoupleLabel(PersonalRelationshipType relationship, Genders gender) {
    switch (relationship) {
    case PersonalRelationshipType::Friend:
        return Label(gender, "action_screen_relationship_friend");
    case PersonalRelationshipType::SignificantOther:
        return Label(gender, "action_screen_relationship_girlfriend", "action_screen_relationship_boyfriend");
    case PersonalRelationshipType::Engaged:
        return Label(gender, "action_screen_relationship_engaged_female", "action_screen_relationship_engaged_male");
    case PersonalRelationshipType::Partner:
        return Label(gender, "action_screen_relationship_wife", "action_screen_relationship_husband");
    case PersonalRelationshipType::Lover:
        return Label("action_screen_relationship_lover");
    default:
        return {};
    }
}

// A dynamic_cast of a null pointer gives null, so somebody without an occupation simply fails the
// test.
template<class Occupation> bool BothIn(const Person& a, const Person& b) {
    return dynamic_cast<const Occupation*>(a.CurrentOccupation.get()) &&
           dynamic_cast<const Occupation*>(b.CurrentOccupation.get());
}

// Empty ids must not match, or two people without any group would count as sharing one.
bool SameGroup(const Person& a, const Person& b) {
    std::string group = a.GetServiceGroupId();
    return !group.empty() && group == b.GetServiceGroupId();
}

} // namespace

// Serves living NPCs and DeadNpcComponent alike. A tie without a case here gives an empty string.
std::string FamilyLabel(FamilyRelationshipType relationship, Genders gender) {
    switch (relationship) {
    case FamilyRelationshipType::Parent:
        return Label(gender, "action_screen_relationship_mother", "action_screen_relationship_father");
    case FamilyRelationshipType::StepParent:
        return Label(gender, "action_screen_relationship_stepmother", "action_screen_relationship_stepfather");
    case FamilyRelationshipType::Sibling:
        return Label(gender, "action_screen_relationship_sister", "action_screen_relationship_brother");
    case FamilyRelationshipType::StepSibling:
        return Label(gender, "action_screen_relationship_stepsister", "action_screen_relationship_stepbrother");
    case FamilyRelationshipType::Kid:
        return Label(gender, "action_screen_relationship_daughter", "action_screen_relationship_son");
    default:
        return {};
    }
}

Npc::Npc(std::string id, WorldDate birthDate, ParameterSet parameters, SkillSet skills, int dayOfBirth)
    : Person(std::move(id), birthDate, std::move(parameters), std::move(skills), dayOfBirth) {
    // Goes through the setter, so PersonalRelationshipChanged is already sent while the NPC is
    // being constructed.
    SetPersonalRelationship(PersonalRelationshipType::None);
    // The handler captures this object for its Id, and the subscription is kept in a member.
    _parameters = Parameters->OnParamValueChanged.Subscribe([this](ParameterType type, float from, float to) {
        EventSystem::Send(Npc_ParamValueChanged{type, Id, from, to});
        SendParameterChanged(type, from, to);
    });
    SetIdleEmotionSelector(std::make_shared<NpcIdleEmotionSelector>(NormalizedValueOf(ParameterType::Relationship)));
}

// TakeOver runs after the delegated constructor, when the relationship has been set to None and
// the subscription exists.
Npc::Npc(const Person& person) : Npc(person.Id, person.BirthDate, person.Parameters, person.Skills, person.Birthday) {
    TakeOver(person);
}

void Npc::SetPersonalRelationship(PersonalRelationshipType relationship) {
    // Must run before the current value is replaced, since IsFriend is asked about the old
    // relationship. The count restarts when a friendship begins or ends, but not on a change from
    // Enemy to Ex, for example.
    if (IsFriend() != (relationship == PersonalRelationshipType::Friend)) UnFriendYearsCount = 0;
    // Just one step back is remembered. Going from Partner to Ex leaves Partner here, from which
    // ExType makes its label.
    PreviousPersonalRelationship = _currentPersonalRelationship;
    _currentPersonalRelationship = relationship;
    // Sent last, so listeners who look at the NPC find both values updated.
    EventSystem::Send(PersonalRelationshipChanged{this});
}

// ---------------------------------------------------------------- family and friends

bool Npc::IsParent() const {
    // Step ties count here, as they do for kids and siblings; IsBloodRelative is the check that
    // leaves them out.
    return FamilyRelationship == FamilyRelationshipType::Parent ||
           FamilyRelationship == FamilyRelationshipType::StepParent;
}
bool Npc::IsKid() const {
    return FamilyRelationship == FamilyRelationshipType::Kid || FamilyRelationship == FamilyRelationshipType::StepKid;
}
bool Npc::IsSiblings() const {
    return FamilyRelationship == FamilyRelationshipType::Sibling ||
           FamilyRelationship == FamilyRelationshipType::StepSibling;
}
bool Npc::IsBloodRelative() const {
    return FamilyRelationship == FamilyRelationshipType::Parent ||
           FamilyRelationship == FamilyRelationshipType::Sibling || FamilyRelationship == FamilyRelationshipType::Kid;
}
// Lover is left out, so callers such as IsCrush have to test for it separately.
bool Npc::IsClosePartner() const {
    return PersonalRelationship() == PersonalRelationshipType::SignificantOther ||
           PersonalRelationship() == PersonalRelationshipType::Engaged ||
           PersonalRelationship() == PersonalRelationshipType::Partner;
}

// ---------------------------------------------------------------- roles in the world

template<class Query> ecs::Entity Npc::EntityIn(Query NpcFilters::*role) const {
    // Missing Filters or no entity with this id gives an empty entity. Entities in the query
    // without a PersonComponent are passed over. The search is linear and runs anew on each call.
    if (Filters)
        for (ecs::Entity entity : (*Filters).*role)
            if (const auto* person = entity.TryGet<PersonComponent>(); person && person->Person->Id == Id)
                return entity;
    return {};
}

bool Npc::IsTeacher() const { return EntityIn(&NpcFilters::Teachers).Alive(); }
bool Npc::IsProfessor() const { return EntityIn(&NpcFilters::Professors).Alive(); }
bool Npc::IsBoss() const { return EntityIn(&NpcFilters::Bosses).Alive(); }
bool Npc::IsSurrogate() const { return EntityIn(&NpcFilters::Surrogates).Alive(); }

// Conceptions of a kind other than Default are not reported, even though the NPC is found among
// the pregnancies.
bool Npc::Pregnancy() const {
    ecs::Entity pregnant = EntityIn(&NpcFilters::Pregnancies);
    return pregnant && pregnant.At<PregnancyComponent>().ConceptionKidType == ConceptionKidType::Default;
}

// Returns the NPC's membership, not the character's, and null unless both belong to the gang with
// the same id.
const GangMemberComponent* Npc::CommonGang() const {
    ecs::Entity member = EntityIn(&NpcFilters::GangMembers);
    if (!member) return nullptr;
    // Filters needs no test of its own: without it EntityIn would have found no member above.
    const auto* characters = Filters->Characters.First().TryGet<GangMemberComponent>();
    const auto& own = member.At<GangMemberComponent>();
    return characters && characters->GangId == own.GangId ? &own : nullptr;
}

// In an OrdinaryGang or MotoGang rank 6 is a boss and rank 5 is not; in other gang types nobody
// is.
bool Npc::IsGangBoss() const {
    static constexpr int FirstBossRank = 6;
    const GangMemberComponent* member = CommonGang();
    if (!member || member->Rank() < FirstBossRank) return false;
    // CommonGang has already proved that the character carries this component, so At finds it.
    GangType gang = Filters->Characters.First().At<GangMemberComponent>().GangType;
    return gang == GangType::OrdinaryGang || gang == GangType::MotoGang;
}

// Any kind of occupation will do as long as the group is the same; IsClassmate also asks that both
// are in education.
bool Npc::IsMate(const Person& character) const {
    return CurrentOccupation && character.CurrentOccupation && SameGroup(*this, character);
}
bool Npc::IsClassmate(const Person& character) const {
    return BothIn<EducationService>(*this, character) && SameGroup(*this, character);
}
// Both must have a SimpleWorkService. The same position makes them coworkers, and an NPC who is a
// boss counts whatever the position. The organization is not compared here. IsBoss comes last
// because it searches entities.
bool Npc::IsCoWorker(const Person& character) const {
    auto* own = dynamic_cast<const SimpleWorkService*>(CurrentOccupation.get());
    auto* other = dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get());
    return own && other && (own->PositionConfiguration == other->PositionConfiguration || IsBoss());
}
// Only the NPC is tested for being a prisoner; the shared group has to tie the character to the
// same place.
bool Npc::IsCellmate(const Person& character) const {
    return IsPrisoner() && character.CurrentOccupation && SameGroup(*this, character);
}

bool Npc::HasRole(SpecialRelationshipTypeTag tag, const Person& character) const {
    switch (tag) {
    case SpecialRelationshipTypeTag::Classmate:
        return IsClassmate(character);
    case SpecialRelationshipTypeTag::Colleague:
        return IsCoWorker(character);
    case SpecialRelationshipTypeTag::Teacher:
        return IsTeacher();
    case SpecialRelationshipTypeTag::Boss:
        return IsBoss();
    case SpecialRelationshipTypeTag::Cellmate:
        return IsCellmate(character);
    case SpecialRelationshipTypeTag::None:
        // None holds when no other tag does. Skipping None in the loop keeps the call from
        // recursing without end. An NPC who is both Classmate and Cellmate matches each of these
        // tags, but not None.
        for (auto other : reflect::ValuesOf<SpecialRelationshipTypeTag>())
            if (other != SpecialRelationshipTypeTag::None && HasRole(other, character)) return false;
        return true;
    }
    throw std::invalid_argument("there is no such relation");
}

bool Npc::IsPotentialLover(const Person& character) const {
    // Comes before everything else, so no tie listed below can make up for a failed age or family
    // check.
    if (!MayCourt(character, *this)) return false;
    return PersonalRelationship() == PersonalRelationshipType::Ex || IsFriend() || IsClassmate(character) ||
           IsCoWorker(character) || IsCrush();
}

// A crush is read from the tracked events: one flirt with this NPC is enough. Family, close
// partners and lovers are ruled out first, which also spares the search through the events.
bool Npc::IsCrush() const {
    if (!Filters || !Filters->Tracker || IsFamilyMember() || IsClosePartner() ||
        PersonalRelationship() == PersonalRelationshipType::Lover)
        return false;
    const TrackPair talk{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication};
    for (const GroupedTracksData& event : Filters->Tracker->EventsWithNpc(Id)) {
        std::string activity = event.Get(TrackPairKey::ActivityType);
        // The flirt and the NpcCommunication type must belong to the same event; two separate
        // events do not add up.
        if ((activity == "Flirt" || activity == "FlirtInteraction") && event.Has(talk)) return true;
    }
    return false;
}

bool Npc::IsFromYourSocialCircle() const {
    // Enemy has to be turned away first, or the next line would accept it as a relationship other
    // than None. An Ex passes there.
    if (PersonalRelationship() == PersonalRelationshipType::Enemy) return false;
    if (PersonalRelationship() != PersonalRelationshipType::None) return true;
    const Person* character = FindCharacter();
    return character && (IsClassmate(*character) || IsCoWorker(*character));
}

// The pointer is borrowed from the character's component and does not keep the character alive.
// Null means there are no Filters or no such component.
const Person* Npc::FindCharacter() const {
    if (!Filters) return nullptr;
    const auto* component = Filters->Characters.First().TryGet<CharacterComponent>();
    return component ? component->Character.get() : nullptr;
}

// ---------------------------------------------------------------- labels

std::string Npc::PersonalRelationshipStatus() const {
    // Enemy and Ex are handled here because CoupleLabel has no text for them.
    if (PersonalRelationship() == PersonalRelationshipType::Enemy)
        return Label(Gender, "action_screen_relationship_enemy");
    if (PersonalRelationship() == PersonalRelationshipType::Ex) return ExType();
    return CoupleLabel(PersonalRelationship(), Gender);
}

// A former Partner gets that label set into the "ex" text. If the earlier relationship had no
// couple label, as with None, the NPC is called an acquaintance.
std::string Npc::ExType() const {
    const std::string before = CoupleLabel(PreviousPersonalRelationship, Gender);
    return before.empty() ? Label(Gender, "action_screen_relationship_acquaintance")
                          : StringUtils::Format(Label("action_screen_relationship_ex"), {before});
}

std::string Npc::FamilyRelationshipStatus() const { return FamilyLabel(FamilyRelationship, Gender); }

std::string Npc::TeacherSpeciality() const {
    ecs::Entity teacher = EntityIn(&NpcFilters::Teachers);
    return teacher ? teacher.At<TeacherComponent>().Specialization : std::string();
}

// Classmate wins if both ties hold; an empty string means neither does.
std::string Npc::OccupationStatus(const Person& character) const {
    if (IsClassmate(character)) return Label("occupation_status_classmate");
    if (IsCoWorker(character)) return Label("occupation_status_colleague");
    return {};
}

std::string Npc::OccupationRelationshipStatus() const {
    // Missing Filters are reported as an error, while a missing character or occupation quietly
    // gives no label.
    if (!Filters) {
        CommonUtils::SendHandledError("OccupationRelationshipStatus: CharacterFilter is null");
        return {};
    }
    const Person* character = FindCharacter();
    if (!character || !CurrentOccupation || !character->CurrentOccupation) return {};
    const auto& own = CurrentOccupation->Organization;
    const auto& other = character->CurrentOccupation->Organization;
    // Neither StaffLabel nor IsCoWorker compares organizations, so staff from elsewhere are kept
    // out here.
    if (!own || !other || own->Id != other->Id) return {};
    // Asked before OccupationStatus, because IsCoWorker also accepts bosses and would have them
    // called colleagues.
    std::string staff = StaffLabel();
    return staff.empty() ? OccupationStatus(*character) : staff;
}

// A teacher is answered with the speciality alone. If that is empty, callers treat it as no staff
// label and go on to their next choice.
std::string Npc::StaffLabel() const {
    if (IsTeacher()) return TeacherSpeciality();
    if (IsProfessor()) return Label(Gender, "occupation_professor");
    if (IsBoss()) return Label(Gender, "occupation_boss");
    return {};
}

std::string Npc::GangLabel() const {
    const GangMemberComponent* member = CommonGang();
    if (!member) return {};
    static constexpr int HighestRank = 7;
    // Rank 7 deliberately skips GangRankName and is shown as "gangmate", as is a rank whose name
    // is empty.
    std::string rank = member->Rank() == HighestRank ? std::string() : GangRankName(member->GangType, member->Rank());
    return rank.empty() ? Label("gangmate") : rank;
}

// The first label that applies wins, so the order is the rule: a sibling who is also a friend is
// shown as a friend. Without a character there is nobody to relate to, and the result is empty.
std::string Npc::RelationshipStatus() const {
    const Person* character = FindCharacter();
    if (!character) return {};
    if (PersonalRelationship() != PersonalRelationshipType::None) return PersonalRelationshipStatus();
    if (IsFamilyMember()) return FamilyRelationshipStatus();
    if (std::string staff = StaffLabel(); !staff.empty()) return staff;
    if (IsPrisoner()) return Label("occupation_prisoner");
    if (std::string gang = GangLabel(); !gang.empty()) return gang;
    return OccupationStatus(*character);
}

// Unlike RelationshipStatus it joins the labels that apply: "sister" and "friend" become
// "Sister/Friend". The order is family, personal, occupation, and empty labels leave no stray
// slash.
std::string Npc::CompositeRelationshipStatus() const {
    std::string composite;
    for (const std::string& label :
         {FamilyRelationshipStatus(), PersonalRelationshipStatus(), OccupationRelationshipStatus()})
        if (!label.empty()) composite += (composite.empty() ? "" : "/") + text::UpperFirst(label);
    return composite;
}

std::string Npc::FullNameAndRelationship() const {
    const std::string status = RelationshipStatus();
    // Without a status the name stands alone, with no empty brackets after it.
    return status.empty() ? GetFullName() : GetFullName() + " (" + text::UpperFirst(status) + ")";
}

// ---------------------------------------------------------------- who has died

std::string DeadNpcComponent::RelationshipStatus() const {
    // The key is built from the enumerator's name, as in "RelationshipStatus_Partner", so renaming
    // an enumerator breaks the lookup. For women the "/female" variant is tried first. A personal
    // relationship hides the family tie, as it does for the living.
    if (PersonalRelationship != PersonalRelationshipType::None)
        return Label(Gender, "RelationshipStatus_" + reflect::NameOf(PersonalRelationship));
    return FamilyLabel(FamilyRelationship, Gender);
}
