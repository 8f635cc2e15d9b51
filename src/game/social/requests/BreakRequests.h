#pragma once

#include "game/model/tracker/TrackTypes.h"

#include <memory>

class Character;
class Npc;

/// A partner leaves. Each on an entity of its own, which may also carry a `PopupQueueComponent`.
namespace Components {

struct BreakRequest {
    std::shared_ptr<::Npc> Npc;
    std::shared_ptr<::Character> Character;
};
struct BreakEngagementRequest {
    std::shared_ptr<::Npc> Npc;
    std::shared_ptr<::Character> Character;
    bool IsRefused = false; ///< it was I who did not want to marry yet
};
struct DivorceRequest {
    std::shared_ptr<::Npc> Npc;
    std::shared_ptr<::Character> Character;
    MarriageBrokeUpReason DivorceReason = MarriageBrokeUpReason::SpouseDesire;
};

} // namespace Components
