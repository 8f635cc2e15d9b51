#pragma once

#include "engine/ecs/System.h"
#include "game/dating/shell/views/LoadingScreen.h"

namespace DatingSim {

/// How the scene hands its loading screen to the system that moves the bar.
struct SceneLoadingScreen : ecs::Shared {
    explicit SceneLoadingScreen(LoadingScreen& screen) : Screen(screen) {}
    ui::Ref<LoadingScreen> Screen;
};

/// On an entity of its own, when every step of loading is done.
struct DatingSimLoadingComplete {};

} // namespace DatingSim
