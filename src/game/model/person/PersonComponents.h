#pragma once

#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"

/// `using namespace Components;` reaches components and events.
namespace Components {

namespace Events {}
using namespace Events;

/// On every person. `WorldId` is the id of the world that made the component.
struct PersonComponent {
    std::string WorldId;
    std::shared_ptr<::Person> Person;
};
/// The player's character; its entity also carries PersonComponent and ParametersComponent.
struct CharacterComponent {
    std::string WorldId;
    std::shared_ptr<::Character> Character;
};
/// So do NPCs.
struct NpcComponent {
    std::string WorldId;
    std::shared_ptr<::Npc> Npc;
    bool UnusedNpc = false; ///< nobody needs this passer-by any more
};
struct ParametersComponent {
    std::shared_ptr<IParametersOwner> ParametersOwner;
};

/// Who is on this entity.
inline ::Person& PersonOn(ecs::Entity entity) { return *entity.At<PersonComponent>().Person; }
inline ::Character& CharacterOn(ecs::Entity entity) { return *entity.At<CharacterComponent>().Character; }
inline ::Npc& NpcOn(ecs::Entity entity) { return *entity.At<NpcComponent>().Npc; }

/// What is kept of an NPC who died, on an entity of its own.
struct DeadNpcComponent {
    FIELDS(DeadNpcComponent, Id, FirstName, LastName, Gender, Sexuality, PersonalRelationship, FamilyRelationship,
           DeathAge, DeathReason)
    std::string Id;
    std::string WorldId;
    std::string FirstName, LastName;
    Genders Gender = Genders::Male;
    ::Sexuality Sexuality = ::Sexuality::Straight;
    PersonalRelationshipType PersonalRelationship = PersonalRelationshipType::None;
    FamilyRelationshipType FamilyRelationship = FamilyRelationshipType::None;
    std::int32_t DeathAge = 0;
    std::string DeathReason;

    std::string FullName() const { return FirstName + " " + LastName; }
    bool IsRelationship() const {
        return PersonalRelationship != PersonalRelationshipType::None ||
               FamilyRelationship != FamilyRelationshipType::None;
    }
    std::string RelationshipStatus() const;
};

} // namespace Components
