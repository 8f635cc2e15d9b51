#pragma once

#include "game/model/person/Npc.h"
#include "game/model/tracker/TrackTypes.h"

/// Adds the word by which stories and the record of infidelities know that this tie has ended. Other ties have none.
inline void AddEndingOf(PersonalRelationshipType tie, std::vector<TrackPair>& pairs) {
    using enum PersonalRelationshipType;
    auto add = [&](NpcCommunicationType ending) { pairs.emplace_back(TrackPairKey::NpcCommunicationType, ending); };
    if (tie == Friend) add(NpcCommunicationType::Unfriend);
    if (tie == SignificantOther) add(NpcCommunicationType::BreakLove);
    if (tie == Engaged) add(NpcCommunicationType::BreakWedding);
    if (tie == Partner) add(NpcCommunicationType::BreakMarriage);
}
