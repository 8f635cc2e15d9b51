#pragma once

#include "engine/Reflect.h"

ENUM(StreetGangType, Creepers, Toxin, Oldboys, Junkies, Supremes, Eastmob, Hotdogs, Vengeance, Nutters, Eightballs,
     GoodTimes, Codeines, SugarDaddies, Hotline, Leathermen, NiceGuys, Buzzards, SingleLadies, IceBlue, Razorbacks)
ENUM(StreetGangMemberRank, Rookie, Thug, Leader)

namespace Components {

/// Only the character ever carries it.
struct StreetGangMemberComponent {
    FIELDS(StreetGangMemberComponent, StreetGangType, Rank, AgeOfEntry)
    ::StreetGangType StreetGangType = ::StreetGangType::Creepers;
    StreetGangMemberRank Rank = StreetGangMemberRank::Rookie;
    std::int32_t AgeOfEntry = 0;
};

/// On the character: the gang is to promote them.
struct StreetGangRankUpComponent {
    bool FromPrison = false;
};

} // namespace Components
