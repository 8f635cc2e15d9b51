/*
 * Default tuning for recruiting squad members: a member limit for each rank, the ranges for a
 * recruit's age and abilities, and the rank in each kind of gang that brings a bonus member.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/occupation/underworld/GangMember.h"

struct GangSquadRecruitMemberSettings : Settings::Base {
    struct GangRankMaxMembers {
        FIELDS(GangRankMaxMembers, Rank, MaxCount)
        std::int32_t Rank = 0, MaxCount = 0;
    };
    FIELDS(GangSquadRecruitMemberSettings, Text, MaxMembersCountByRank, RecruitAge, RecruitPhysical, RecruitSmarts,
           RecruitAdditionalParameterValue, OrdinaryGangRankForBonusMember, MotoGangRankForBonusMember)
    LocalizedText Text{"crime/gangs/RecruitMember"};
    // Each pair is rank, then count: {3, 2} gives rank 3 two members. Ranks below 3 have no row.
    std::vector<GangRankMaxMembers> MaxMembersCountByRank{{3, 2}, {4, 3}, {5, 4}, {6, 5}, {7, 6}};
    Range RecruitAge{19, 40};
    FloatRange RecruitPhysical{0.15f, 0.65f}, RecruitSmarts{0.15f, 0.65f};
    float RecruitAdditionalParameterValue = 0.05f;
    /// Who rises to this rank is given somebody.
    OrdinaryGangRank OrdinaryGangRankForBonusMember = OrdinaryGangRank::Officer;
    MotoGangRank MotoGangRankForBonusMember = MotoGangRank::FullMember;
};
