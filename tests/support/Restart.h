#pragma once

#include "engine/ui/Stage.h"
#include "support/HeadlessGame.h"

#include <optional>

/// Quits the program, and starts it again with what it has stored; `QuitAndStart(game, 6)` does so with another seed.
template<class Game, class... Seed> void QuitAndStart(std::optional<Game>& game, Seed... seed) {
    engine::Single<ui::Stage>().Quit();
    game.emplace(seed..., std::shared_ptr(game->Disk()));
}
