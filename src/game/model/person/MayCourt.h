#pragma once

#include "game/model/person/Npc.h"

/// The one check for all romance: two adults, and no family tie between them, step ties included.
inline bool MayCourt(const Person& character, const Npc& npc) {
    return Adults(character, npc) && !npc.IsFamilyMember();
}
