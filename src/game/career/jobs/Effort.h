#pragma once

#include "engine/ecs/World.h"

namespace Effort {

/// The person works or studies harder, once; each further time of a year brings less.
void WorkHarder(ecs::World& world, ecs::Entity person);

} // namespace Effort
