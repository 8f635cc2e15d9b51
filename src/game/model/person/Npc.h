#pragma once

#include "game/core/EventSystem.h"
#include "game/model/person/NpcFilters.h"
#include "game/model/person/Person.h"
#include "game/model/person/record/FlirtProgress.h"

class Character;

/// Everybody but the player's character.
class Npc : public Person {
public:
    Npc(std::string id, WorldDate birthDate, ParameterSet parameters, SkillSet skills, int dayOfBirth);
    /// Takes over what `Character(person)` takes over.
    explicit Npc(const Person& person);
    /// What `Character(save)` restores, and what the NPC is to the character.
    explicit Npc(const Save::NpcSave& save);

    // ---- what they are to the character
    FamilyRelationshipType FamilyRelationship = FamilyRelationshipType::None;
    PersonalRelationshipType PreviousPersonalRelationship = PersonalRelationshipType::None;
    PersonalRelationshipType PersonalRelationship() const { return _currentPersonalRelationship; }
    /// Remembers the one before and tells everybody, also when it stays the same.
    void SetPersonalRelationship(PersonalRelationshipType relationship);
    ::FlirtProgress FlirtProgress;
    int UnFriendYearsCount = 0;
    std::string ParentFirstId, ParentSecondId; ///< empty where unknown

    /// What role tests look at. Whoever puts an NPC into the world sets it; without it they answer "no".
    std::shared_ptr<const NpcFilters> Filters;

    bool IsRelationship() const { return IsFamilyMember() || PersonalRelationship() != PersonalRelationshipType::None; }
    bool IsFamilyMember() const { return FamilyRelationship != FamilyRelationshipType::None; }
    bool IsParent() const;
    bool IsKid() const;
    bool IsSiblings() const;
    bool IsBloodRelative() const;
    bool IsClosePartner() const;
    bool IsFriend() const { return PersonalRelationship() == PersonalRelationshipType::Friend; }

    bool IsTeacher() const;
    bool IsProfessor() const;
    bool IsBoss() const;
    bool IsSurrogate() const;
    /// Carries a child of her own that came about the usual way.
    bool Pregnancy() const;
    bool IsGangBoss() const;
    bool IsMate(const Person& character) const;
    bool IsClassmate(const Person& character) const;
    bool IsCoWorker(const Person& character) const;
    bool IsCellmate(const Person& character) const;
    bool HasRole(SpecialRelationshipTypeTag tag, const Person& character) const;
    /// Always false unless both are adults.
    bool IsPotentialLover(const Person& character) const;
    bool IsCrush() const;
    bool IsFromYourSocialCircle() const;

    // ---- how lists, headers and texts call them; empty where there is nothing to say
    std::string PersonalRelationshipStatus() const;
    std::string FamilyRelationshipStatus() const;
    std::string ExType() const;
    std::string TeacherSpeciality() const;
    std::string OccupationStatus(const Person& character) const;
    std::string OccupationRelationshipStatus() const;
    std::string RelationshipStatus() const;
    std::string CompositeRelationshipStatus() const;
    std::string FullNameAndRelationship() const;
    TagAnswers Answers() const override {
        TagAnswers answers = Person::Answers();
        answers.Class = [this] { return RelationshipStatus(); };
        return answers;
    }

private:
    template<class Query> ecs::Entity EntityIn(Query NpcFilters::*role) const;
    const Person* FindCharacter() const;
    /// The membership, when it is the character's gang too.
    const Components::GangMemberComponent* CommonGang() const;
    std::string StaffLabel() const;
    std::string GangLabel() const;

    PersonalRelationshipType _currentPersonalRelationship = PersonalRelationshipType::None;
    engine::Subscription _parameters;
};

/// The same family label for who is alive and who is not.
std::string FamilyLabel(FamilyRelationshipType relationship, Genders gender);

// Sent on every change.

struct Npc_ParamValueChanged {
    ::ParameterType ParameterType;
    std::string NpcId;
    float ValueFrom, ValueTo;
};
struct PersonalRelationshipChanged {
    const Npc* Person;
};
