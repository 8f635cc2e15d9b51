#pragma once

#include "engine/ecs/Catalog.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/save/SaveEvents.h"

/// A system that makes what a world consists of. It is called in the frame in which a world is new, loaded or gone, in
/// the order of the creation group: what earlier systems made for the world is there.
class CreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<Components::WorldComponent>> _worlds{this};
    ecs::Filter<ecs::Inc<Components::WorldDestroyed>> _destroyed{this};
    ecs::Filter<ecs::Inc<Components::SaveDataLoaded>> _loaded{this};

public:
    void Run() override { FollowWorlds(); }

protected:
    virtual void Generate(const std::string& /*worldId*/) {}
    virtual void Restore(const std::string& /*worldId*/, const Components::SaveDataLoaded& /*saved*/) {}
    virtual void Clear(const std::string& /*worldId*/) {}

    void FollowWorlds() {
        CreateWorlds();
        DestroyWorlds();
    }
    void CreateWorlds() {
        for (ecs::Entity world : _worlds) {
            std::string id = world.At<Components::WorldComponent>().Id;
            if (world.Has<Components::NewWorldCreated>()) Generate(id);
            if (world.Has<Components::WorldLoaded>())
                for (ecs::Entity loaded : _loaded) Restore(id, loaded.At<Components::SaveDataLoaded>());
        }
    }
    void DestroyWorlds() {
        for (ecs::Entity event : _destroyed) Clear(event.At<Components::WorldDestroyed>().Id);
    }
    /// Destroys the entities of one world.
    template<class Component, class Filter> static void DestroyOf(const Filter& filter, const std::string& worldId) {
        for (ecs::Entity entity : filter)
            if (entity.At<Component>().WorldId == worldId) entity.Destroy();
    }
};
