#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/social/communication/ReactionPools.h"

struct EngagementSettings : Settings::Base {
    FIELDS(EngagementSettings, _engagementAge, _breaksToLockCount, _reactionsPool, _localizedText)
    std::int32_t _engagementAge = 18;    ///< of both
    std::int32_t _breaksToLockCount = 3; ///< who was left so often is not asked again
    ReactionPool _reactionsPool{"proposed"};
    LocalizedText _localizedText{"social/romance/Engagement"};
};
