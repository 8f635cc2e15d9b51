#pragma once

#include "engine/Reflect.h"

namespace Save {

struct Limits {
    FIELDS(Limits, InvocationCountLife, InvocationCountTriggerQueue)
    std::int32_t InvocationCountLife = 0;         ///< starts in this life, less those that failed
    std::int32_t InvocationCountTriggerQueue = 0; ///< undelayed starts since the triggers last ran out
};

struct Cooldown {
    FIELDS(Cooldown, IterationCooldown)
    std::int32_t IterationCooldown = 0; ///< years left
    void Reset() { IterationCooldown = 0; }
};

/// What one life has used up of one scene.
struct UsageTracking {
    FIELDS(UsageTracking, ConfigurationId, Limits, Cooldown)
    std::string ConfigurationId;
    Save::Limits Limits;
    Save::Cooldown Cooldown;
};

} // namespace Save

namespace Components {

/// There is one in every life.
struct LifeStateComponent {
    /// By the id of the configuration.
    engine::OrderedMap<std::string, std::shared_ptr<Save::UsageTracking>> InteractivityUsageTracking;
};

} // namespace Components
