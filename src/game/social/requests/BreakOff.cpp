/*
 * Turns the present tie into one posted request and leaves the tie itself unchanged; ending it is
 * up to whoever takes the request.
 */
#include "game/social/requests/BreakOff.h"

#include "game/model/person/Npc.h"

ecs::Entity BreakOff(ecs::World& world, const std::shared_ptr<Character>& character,
                     const std::shared_ptr<Npc>& partner, MarriageBrokeUpReason reason) {
    switch (partner->PersonalRelationship()) {
    case PersonalRelationshipType::Partner:
        // Only a divorce carries the reason; for the other two ties it is dropped.
        return world.Post(Components::DivorceRequest{partner, character, reason});
    case PersonalRelationshipType::Engaged:
        return world.Post(Components::BreakEngagementRequest{partner, character});
    case PersonalRelationshipType::SignificantOther:
        return world.Post(Components::BreakRequest{partner, character});
    default:
        return {};
    }
}
