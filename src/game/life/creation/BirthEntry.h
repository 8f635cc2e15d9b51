#pragma once

#include "engine/ecs/World.h"
#include <string>

class Character;
class Npc;

/// The first page of a diary: who I am, and who else there is. An heir names the parent whose diary has just ended,
/// and who is not among the NPCs yet.
std::string BirthEntry(ecs::World& world, const Character& character, const Npc* formerSelf = nullptr);

/// "an older sister", for the middle of a sentence.
std::string SiblingWords(const Npc& sibling, const Character& character, const char* nounKey);
