#pragma once

#include "engine/ecs/World.h"

namespace Effort {

/// The person works or studies harder; each further time of a year brings less.
void WorkHarder(ecs::World& world, ecs::Entity person, int times = 1);

} // namespace Effort
