/*
 * Decides whether a year has nothing left to show, asking the world for waiting components first
 * and the screen last.
 */
#include "game/stories/telling/YearTold.h"

#include "engine/ecs/System.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/stories/interactivity/InteractivityComponents.h"
#include "game/stories/telling/StoryComponent.h"
#include "game/ui/screens/QuietScreen.h"

namespace {
template<class... Waiting> bool AnyOf(ecs::World& world) {
    return (!ecs::Query<ecs::Inc<Waiting>>(world).Empty() || ...);
}
} // namespace

bool IsYearTold(ecs::World& world) {
    using Interactivity::Entity::Delayed;
    if (AnyOf<Components::StoryComponent, Trigger::Entity::Trigger, Interactivity::Entity::Active,
              Components::NpcEventRequest>(world))
        return false;
    // A scene holds the year back unless it is delayed and its start point is still ahead; one
    // without a delay counts as due.
    for (ecs::Entity scene : ecs::Query<ecs::Inc<Interactivity::Entity::Interactivity>>(world))
        if (const auto* delayed = scene.TryGet<Delayed>(); !delayed || delayed->StartPointReached()) return false;
    return ScreenUtils::IsQuiet();
}
