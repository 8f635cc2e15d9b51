#pragma once

#include "engine/ecs/World.h"

namespace Components {

/// This person is to die.
struct KillRequest {};

} // namespace Components

namespace Death {

/// Somebody's death is decided. It may still wait for the popup on the screen.
bool IsDying(ecs::Entity person);

} // namespace Death
