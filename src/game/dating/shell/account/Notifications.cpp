/*
 * Changes the player's notification flag on request and reports it to the server. Both systems
 * listen to the same two events: the first writes the flag in the profile, the second reads it
 * back from there, so the first has to hear them first.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/api/PushAPI.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"

namespace DatingSim {
namespace {

using Listeners = ecs::Filter<ecs::Inc<ProfileComponent, PlayerComponent>>;

class NotificationsSystem : public ecs::System, public EventListener {
    Listeners _filter{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_NotificationsEnabledSetEvent>(this,
                                                                       [this](auto set) { Disabled().Set(set.Value); });
        EventSystem::Subscribe<DatingSim_NotificationsEnabledSwitchEvent>(
            this, [this](auto) { Disabled().Set(!*Disabled()); });
    }

private:
    // Given back by value, which relies on copies of a `Reactive` sharing one value. A player must
    // exist, as the entity is used unchecked.
    Reactive<bool> Disabled() const { return _filter.First().At<ProfileComponent>().Value.IsNotificationsDisabled; }
};
REGISTER_SYSTEM(NotificationsSystem);

/// Stands after the one above, and so tells the server what holds now.
class BackendNotificationsSystem : public ecs::System, public EventListener {
    Listeners _filter{this};

public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_NotificationsEnabledSetEvent>(this, &BackendNotificationsSystem::Tell);
        EventSystem::Subscribe<DatingSim_NotificationsEnabledSwitchEvent>(this, &BackendNotificationsSystem::Tell);
    }

private:
    void Tell() {
        // Reads the profile and not the event, so one method serves both events. Without a player
        // nothing is sent.
        for (ecs::Entity player : _filter)
            PushAPI::SetNotificationsEnabled(*player.At<ProfileComponent>().Value.IsNotificationsDisabled).Send();
    }
};
REGISTER_SYSTEM(BackendNotificationsSystem);

} // namespace
} // namespace DatingSim
