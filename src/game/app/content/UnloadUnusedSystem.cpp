#include "game/app/content/UnloadUnusedSystem.h"

#include "engine/ecs/Catalog.h"
#include "engine/platform/Device.h"

using namespace Components::Events;

namespace {

/// Gives memory back to the system when somebody says that there is some to spare.
class UnloadUnusedSystem : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<UnloadUnusedEvent>> _events{this};
    void OnUnusedResourcesLoaded() { Home().Post(UnloadUnusedEvent{}); }

public:
    void Init() override {
        EventSystem::Subscribe<Messages::UnusedResourcesLoaded>(this, &UnloadUnusedSystem::OnUnusedResourcesLoaded);
    }
    void Run() override {
        if (!_events.Empty()) engine::Single<engine::Device>().FreeMemory();
    }
};
REGISTER_SYSTEM(UnloadUnusedSystem);
REGISTER_ONE_FRAME(UnloadUnusedEvent);

} // namespace
