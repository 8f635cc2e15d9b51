#pragma once

#include "game/model/WorldDate.h"

#include <algorithm>
#include <string>

ENUM(GangType, OrdinaryGang, MotoGang, PrisonGang, StreetGang)
ENUM(OrdinaryGangRank, Rookie, Member, Enforcer, Officer, Captain, Capo, RightHandMan, Boss)
ENUM(MotoGangRank, HangAround, Associate, Prospect, FullMember, RoadCaptain, SergeantAtArms, VicePresident, President)

/// How a gang calls its ranks; empty where it has no words for them.
std::string GangRankName(GangType gang, int rank);

namespace Components {

/// A person's place in a gang. What the rank means follows from the kind of gang. Standing, rank and connections have
/// bounds: they change through a `Membership` (crime/gangs/Gang.h).
struct GangMemberComponent {
    FIELDS(GangMemberComponent, _standing, _rank, _policeConnections, GangId, GangType, IncomeBase, LastPromotionDate)
    float _standing = 0;
    std::int32_t _rank = 0;
    float _policeConnections = 0; ///< 0 to 1
    std::string GangId;
    ::GangType GangType = ::GangType::OrdinaryGang;
    float IncomeBase = 0;
    WorldDate LastPromotionDate;

    int Rank() const { return _rank; }
};

/// One of those who go on jobs with the character.
struct GangSquadMemberComponent {
    FIELDS(GangSquadMemberComponent, _strength, _cunning)
    float _strength = 0, _cunning = 0; ///< 0 to 1

    float Strength() const { return _strength; }
    float Cunning() const { return _cunning; }
    void SetStrength(float value) { _strength = std::clamp(value, 0.f, 1.f); }
    void SetCunning(float value) { _cunning = std::clamp(value, 0.f, 1.f); }
};

} // namespace Components
