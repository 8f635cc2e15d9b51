#pragma once

#include "game/model/animals/DogComponents.h"

/// What the town's two shops are called and whom they offer.
namespace DogStock {

void NameShops(ecs::World& world);
/// Not so after a change of language.
bool KnowsKennel(const std::string& name);
/// Adds a year's dogs to both shops.
void Make(ecs::World& world);
/// Puts a dog into the world, and its parents where they are asked for.
ecs::Entity Generate(ecs::World& world, const Components::GenerateDog& wish);

} // namespace DogStock
