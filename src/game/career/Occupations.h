#pragma once

#include "engine/ecs/World.h"

#include <memory>

class EducationService;
class MainOccupation;
class Organization;
class Prison;
enum class EducationType : std::int32_t;

/// How the character comes from one main occupation to another. The change itself is made once in each run.
namespace Occupations {

/// False for who is in prison, or on the way there: what comes next is for a court to say.
bool MayChange(ecs::Entity person);
/// Without a next one they leave what they have. False when they may not; whoever takes money for it, or says "Hired",
/// asks `MayChange` first.
bool Change(ecs::Entity person, std::shared_ptr<MainOccupation> next = nullptr);
/// Into a cell, from one to another, and out.
void ChangeByLaw(ecs::Entity person, std::shared_ptr<MainOccupation> next);

/// The cell that somebody is on the way to.
Prison* AwaitedCell(ecs::Entity person);

/// A place at this school beside the others of the year. It is nobody's, and never was.
std::shared_ptr<EducationService> FreePlace(ecs::World& world, Organization& school, EducationType type);

} // namespace Occupations
