#pragma once

#include "game/model/person/PersonComponents.h"

namespace Components {

/// A rumour has come back to the person whose screen is open.
struct SpreadRumorsInsult {};

namespace NpcRequests {

/// This person feels insulted, without a word having been said.
struct InsultRequest {
    std::shared_ptr<::Npc> Npc;
    std::shared_ptr<::Character> Character;
};

} // namespace NpcRequests
} // namespace Components
