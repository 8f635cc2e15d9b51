#pragma once

#include "game/model/person/Person.h"

// What somebody is in the world, on the person's entity.

ENUM(ConceptionKidType, Default, IVF, Surrogate)

struct BirthCharacteristics {
    FIELDS(BirthCharacteristics, Race)
    ::Race Race = ::Race::European;
};

namespace Components {

/// This person died and is being taken out of the world. Queries for the living leave it out.
struct IsDeathEvent {};
/// The same, for the run in which it happens.
struct DeathEvent {};

struct TeacherComponent {
    std::string Specialization;
    ::EducationType EducationType = {};
};
struct ProfessorComponent {
    ::EducationType EducationType = {};
};
struct BossComponent {};

/// One of those whose life goes on from year to year.
struct SimulatableNpcComponent {};
/// Made for one use: neither relative, classmate nor colleague.
struct ServiceNpcComponent {};
/// Came for one thing: an arrest, an order, a fight. No save keeps them, unless something has come of it.
struct PasserBy {};
/// Could carry a child for the player's character.
struct SurrogateComponent {};

struct PregnancyComponent {
    std::string ParentFirstId, ParentSecondId; ///< who will raise the children
    std::int32_t CountKid = 0;
    BirthCharacteristics EggOwnerBirthCharacteristics, SpermOwnerBirthCharacteristics;
    WorldDate DateConception;
    ::ConceptionKidType ConceptionKidType = ::ConceptionKidType::Default;

    bool HasParent(const std::string& id) const { return id == ParentFirstId || id == ParentSecondId; }
};

} // namespace Components
