#pragma once

#include "game/model/animals/Dog.h"

/// Makes animals; `PostDog` gives one its place in the world.
namespace WorldGenerator {

struct ParentIds {
    std::string Mother, Father;
};

Animal GenerateAnimal(std::string name, AnimalSex sex, AnimalSize size, WorldDate birthDate, int basePrice,
                      const ParentIds& parentIds);
/// Name and picture are drawn where none is given. With `randomTrophy` it may bring a cup from its past.
std::shared_ptr<Dog> GenerateDog(AnimalSex sex, Breed breed, WorldDate birthDate, const ParentIds& parentIds = {},
                                 std::optional<std::string> name = {}, bool randomTrophy = false,
                                 std::optional<int> appearanceIndex = {});

} // namespace WorldGenerator
