#pragma once

#include "game/model/person/MayCourt.h"

/// Who is listed for an outing for two.
inline bool MayInviteOut(const Person& character, const Npc& npc) {
    return MayCourt(character, npc) && npc.IsFromYourSocialCircle();
}
