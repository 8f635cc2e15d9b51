#pragma once

#include "engine/ecs/World.h"

class EducationService;
class Person;
class Service;

/// School went on while the character was away: levels whose time is over count as completed. Gives the place in the
/// level that still runs; none when school is behind them.
std::shared_ptr<EducationService> CatchUpWithSchool(ecs::World& world, Person& character);
/// After `previous`, which was a cell, the place that was theirs before it: an old class, and no new school.
bool IsBackInClass(const Person& person, const Service* previous);
