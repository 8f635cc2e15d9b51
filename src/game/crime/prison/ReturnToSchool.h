#pragma once

#include "engine/ecs/World.h"

class EducationService;
class Person;

/// School went on while the character was away: levels whose time is over count as completed. Gives the place in the
/// level that still runs; none when school is behind them.
std::shared_ptr<EducationService> CatchUpWithSchool(ecs::World& world, Person& character);
