#pragma once

#include "engine/Runtime.h"
#include "engine/ecs/World.h"

/// The world whose popups are shown: that of the pipeline which was started last. Views post their events there.
class PopupWorld {
public:
    static ecs::World* Current() { return engine::Single<PopupWorld>()._world; }
    /// Does nothing when there is no world any more.
    template<class T> static void Post(T component) {
        if (ecs::World* world = Current()) world->Post(std::move(component));
    }

private:
    friend class PopupDisplaySystem;
    ecs::World* _world = nullptr;
};
