#pragma once

#include "support/bot/Player.h"

namespace bot {

/// Flies to the island and plays one run to its end. `move` makes the next press; it is asked while the island is
/// shown.
void PlayIsland(Player& player, const std::function<void(Player&)>& move);
/// Any control of the popup or the screen, except those that leave the island.
void PressAnythingOnIsland(Player& player);

} // namespace bot
