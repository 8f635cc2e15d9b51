#pragma once

#include "engine/ui/Controls.h"
#include "game/core/NavigationElementType.h"

#include <string>

namespace Components::Events {

/// The player invites the person whose screen is open to this activity.
struct StartCommunicationEvent {
    NavigationElementType CommunicationType{};
};

/// The player has accepted somebody's invitation. The `PopupQueueComponent` beside it names the queue that the activity
/// takes over and completes.
struct CooperativeFromNpcEvent {
    NavigationElementType Type{};
    std::string NpcId;
    ui::Sprite Icon;
};

} // namespace Components::Events
