#pragma once

#include "engine/ecs/World.h"

/// No story, scene, approach or popup of this year is open or waits. In the frame in which a year begins it is too
/// early to ask.
bool IsYearTold(ecs::World& world);
