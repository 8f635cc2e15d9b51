#pragma once

#include "engine/ecs/World.h"

#include <string>

/// How the character's parents are off.
namespace FamilyWealth {

/// Their money and their things on the wealth scale. The character's own does not count.
float Of(ecs::World& world);
/// In words: poor, in the middle, or rich.
std::string Description(ecs::World& world);

} // namespace FamilyWealth
