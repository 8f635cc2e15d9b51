#pragma once

#include "engine/ecs/World.h"

#include <memory>

class MainOccupation;
class Person;

/// What every change of a main occupation brings, the character's and anybody else's: a job has the usual hours, and a
/// place that is left is no longer paid for. Who wants one asks `Occupations`; this is for those who carry it out.
/// Returns what was left.
std::shared_ptr<MainOccupation> SwitchOccupation(ecs::World& world, Person& person,
                                                 std::shared_ptr<MainOccupation> next);
