#pragma once

#include "engine/ecs/World.h"
#include "game/social/requests/BreakRequests.h"

/// Posts the request that fits the tie: a divorce, a broken engagement or a break-up. Gives its entity, on which the
/// caller may put a queue; none, and nothing happens, for who is no close partner.
ecs::Entity BreakOff(ecs::World& world, const std::shared_ptr<Character>& character,
                     const std::shared_ptr<Npc>& partner,
                     MarriageBrokeUpReason reason = MarriageBrokeUpReason::SpouseDesire);
