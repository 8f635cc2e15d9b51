#pragma once

#include "engine/Runtime.h"
#include "engine/ecs/World.h"

/// The world whose popups are shown: that of the pipeline which was started last. Views post their events there.
class PopupWorld {
public:
    static ecs::World* Current() { return engine::Single<PopupWorld>()._world; }
    static void Set(ecs::World* world) { engine::Single<PopupWorld>()._world = world; }
    /// Does nothing when there is no world any more.
    template<class T> static void Post(T component) {
        if (ecs::World* world = Current()) world->Post(std::move(component));
    }
    /// The open popup was told to hide; what is pressed until then does not count.
    static bool IsPopupHiding();

private:
    ecs::World* _world = nullptr;
};
