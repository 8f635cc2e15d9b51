#pragma once

#include "engine/ecs/World.h"
#include "game/health/HealthComponents.h"

namespace Components {

/// The character's life is over. On its entity, until another life or another year begins.
struct DeathProcess {};

} // namespace Components

namespace Death {

/// Somebody's death is decided. It may still wait for the popup on the screen.
bool IsDying(ecs::Entity person);

/// Asks for somebody's death. With a text the notice says it instead of one of the common ones.
void Kill(ecs::Entity person, DeathType type, std::string text = {}, bool hidePopup = false);

} // namespace Death
