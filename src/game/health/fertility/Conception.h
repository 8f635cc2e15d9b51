#pragma once

#include "game/model/person/RoleComponents.h"

namespace Components {

/// On an entity of its own. Whoever posts it has decided that a child is conceived.
struct ConceptionKidRequest {
    std::string ConceptionId;                  ///< comes back in the answer
    std::string ParentFirstId, ParentSecondId; ///< who will raise the children
    std::string EggsOwnerId;                   ///< who carries them
    std::string SpermOwnerId;
    ::ConceptionKidType ConceptionKidType = ::ConceptionKidType::Default;
    bool IsOfANight = false; ///< not every night waits for the answer, so my diary tells it
};

/// The answer. It stands until `ConceptionKid` runs again, so every system sees it once.
struct ConceptionKidEvent {
    std::string ConceptionId;
    bool isSuccesfull = false;
    std::string ParentFirstId, ParentSecondId;
};

} // namespace Components
