#pragma once

#include "engine/ecs/World.h"

#include <memory>

class MainOccupation;
class Prison;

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

/// Somebody has or had this place, or is on the way to it. Nobody else gets it.
bool IsTaken(ecs::World& world, const std::shared_ptr<MainOccupation>& place);

} // namespace Occupations
