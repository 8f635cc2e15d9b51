#pragma once

#include "game/model/WorldDate.h"

#include <string>

ENUM(GangType, OrdinaryGang, MotoGang, PrisonGang, StreetGang)
ENUM(OrdinaryGangRank, Rookie, Member, Enforcer, Officer, Captain, Capo, RightHandMan, Boss)
ENUM(MotoGangRank, HangAround, Associate, Prospect, FullMember, RoadCaptain, SergeantAtArms, VicePresident, President)

/// How a gang calls its ranks; empty where it has no words for them.
std::string GangRankName(GangType gang, int rank);

namespace Components {

/// A person's place in a gang. What the rank means follows from the kind of gang.
struct GangMemberComponent {
    FIELDS(GangMemberComponent, Standing, Rank, PoliceConnections, GangId, GangType, IncomeBase, LastPromotionDate)
    float Standing = 0;
    std::int32_t Rank = 0;
    float PoliceConnections = 0; ///< 0 to 1
    std::string GangId;
    ::GangType GangType = ::GangType::OrdinaryGang;
    float IncomeBase = 0;
    WorldDate LastPromotionDate;
};

/// One of those who go on jobs with the character.
struct GangSquadMemberComponent {
    FIELDS(GangSquadMemberComponent, Strength, Cunning)
    float Strength = 0, Cunning = 0; ///< 0 to 1
};

} // namespace Components
