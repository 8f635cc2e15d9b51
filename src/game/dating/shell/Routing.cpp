/*
 * Collects requests to add a component, which come as events at any moment, and carries them out
 * at its own place in the run. There is one system, with its own cache, for each component type
 * registered below.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/account/Account.h"

namespace DatingSim {
namespace {

/// Puts on what was learnt since the last run, so that no system has the world change under its hands.
template<class T> class EventRouteToComponentSystem : public ecs::System, public EventListener {
    using Event = DatingSim_ComponentAddCacheEvent<T>;
    std::vector<Event> _cache;

public:
    void Init() override {
        EventSystem::Subscribe<Event>(this, [this](Event event) { _cache.push_back(std::move(event)); });
    }
    void Run() override {
        // The cache is emptied before the walk. An event sent while a component is put on lands in
        // the fresh cache and waits for the next run, instead of growing the vector under the
        // loop.
        for (Event& event : std::exchange(_cache, {}))
            if (event.Entity) event.Entity.Put(std::move(event.Value));
    }
};

// A type needs its own line here, or no system in this list takes its events.
REGISTER_SYSTEM(EventRouteToComponentSystem<RegisteredComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<InitializedComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<InitializedWithUserInfoComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<LikeResultComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<LikeMutualComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<GiftComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<GiftSendingComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<GeneralGiftSendingComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<GiftSentComponent>);
REGISTER_SYSTEM(EventRouteToComponentSystem<CurrencySaveComponent>);

} // namespace
} // namespace DatingSim
