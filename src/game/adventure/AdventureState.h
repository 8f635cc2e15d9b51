#pragma once

#include "game/save/SavedTime.h"

#include <cstdint>

/// When the island can be visited, and how often still.
struct AdventureState {
    SavedTime EventStartTime, UpdateRewardedAttemptsTime;
    std::int32_t InitialAttempts = 0, RewardedAttempts = 0;
};

namespace Components {

struct AdventureComponent {
    ::AdventureState AdventureState;
};

} // namespace Components
