#pragma once

#include "game/dating/model/Components.h"

namespace DatingSim {

/// The player looks into the public room. When the call returns it is on the player, and its lines are on their way.
struct DatingSim_GeneralChatEnterEvent {};
/// Asks anew who is in the room.
struct DatingSim_InitializeActiveMembersEvent {
    std::function<void()> OnCompleteCallback;
};

// A block in the room stays on this machine: no server hears of it.
struct DatingSim_GeneralChatBlockEvent {
    std::string Id;
    BanReason Reason = BanReason::None;
};
struct DatingSim_GeneralChatUnblockEvent {
    std::string Id;
};
struct DatingSim_MembersPanelRefreshEvent {};

} // namespace DatingSim
