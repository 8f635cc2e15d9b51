#pragma once

#include <memory>

class Character;
class Npc;

namespace Components {

/// A friend is one no longer. On an entity of its own.
struct UnfriendRequest {
    std::shared_ptr<::Npc> Npc;
    std::shared_ptr<::Character> Character;
};

} // namespace Components
