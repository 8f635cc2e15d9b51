#pragma once

#include "engine/ecs/World.h"

namespace DatingSim {

/// Makes up a message from the player's first chat partner.
void GenerateChatWithPlayer(ecs::World& world);

} // namespace DatingSim
