#pragma once

#include "game/core/EventSystem.h"
#include "game/model/occupation/underworld/GangMember.h"

namespace Components {

/// A gang of the town. Its entity also carries one of the two kinds below.
struct GangComponent {
    FIELDS(GangComponent, Id)
    std::string Id; ///< of its configuration, and the key of its name
};

struct GangPower {
    FIELDS(GangPower, InfluenceZone, Authority, Notoriety)
    float InfluenceZone = 0; ///< its share of the town
    float Authority = 0, Notoriety = 0;
};
struct OrdinaryGangComponent : GangPower {};
struct MotoGangComponent : GangPower {};

/// On somebody who asks for a place in the squad, until the answer.
struct GangSquadCandidate {
    GangSquadMemberComponent Skills;
    bool Offered = false;
};

// ---- requests, each on an entity of its own

struct GenerateGangMemberRequest {
    std::string GangId;
    int Rank = 0;
};
struct GenerateGangSquadCandidateRequest {};
struct StartJoinTheGangActivityRequest {
    std::string PersonId, GangId;
};

} // namespace Components

/// Sent from within the change: listeners only note it.
struct GangMemberRankChanged : ClassMessage {
    explicit GangMemberRankChanged(std::string gangId) : GangId(std::move(gangId)) {}
    std::string GangId;
};
