#pragma once

#include <string>

namespace Components {

/// This person becomes an enemy, without a roll. On an entity of its own, which may also carry a
/// `PopupQueueComponent`.
struct EnemyRequestComponent {
    std::string NpcId;
};

} // namespace Components
