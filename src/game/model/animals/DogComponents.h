#pragma once

#include "engine/ecs/World.h"
#include "game/model/animals/Dog.h"

enum class NavigationElementType : std::int32_t;

namespace Components {

struct AnimalComponent {
    std::shared_ptr<::Animal> Animal;
};
/// Beside the AnimalComponent, which holds the same object.
struct DogComponent {
    std::shared_ptr<::Dog> Dog;
    bool MarkToDelete = false; ///< goes at the turn of the year, unless somebody needs it
};
/// Gives a dog its place in the world.
ecs::Entity PostDog(ecs::World& world, const std::shared_ptr<Dog>& dog);

// ---- where a dog is

struct KennelComponent {};
struct ShelterComponent {};
/// Still the character's, but not there: lists, stories and scenes pass it over.
struct StolenDogComponent {};
/// It stays in the world, to be remembered.
struct DeadAnimalComponent {
    std::string DeathReason;
    std::string Id;
    /// In years; `Animal::Age` goes on with the calendar. Below 0 where it is not known.
    int DeathAge = -1;
};

/// On an entity of its own.
struct GlobalDogsShopsComponent {
    std::string KennelName, ShelterName;
};

// ---- requests, each on an entity of its own; who serves one destroys it

struct DeathAnimalComponent {
    std::string DeathReason;
    std::string Log; ///< for the diary
    std::string Id;  ///< of the animal
};
/// From a story.
struct KillDogComponent {
    std::string Id;
};
struct GenerateDog {
    std::optional<std::string> Name; ///< drawn where there is none, like the picture
    ::Breed Breed = ::Breed::Labrador;
    AnimalSex Sex = AnimalSex::Female;
    bool GenerateParents = false, RandomTrophy = false;
    int Years = 0;
    std::optional<int> AppearanceIndex;
};
/// The answer to it.
struct GenerateDogId {
    std::string DogId;
};
struct DogReproductionRequest {
    std::string CharacterDogId, PartnerDogId;
    ::NavigationElementType NavigationElementType = {};
};

} // namespace Components
