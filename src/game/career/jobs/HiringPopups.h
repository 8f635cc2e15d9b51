#pragma once

#include "engine/ecs/World.h"
#include "game/ui/popups/ResultPopup.h"

/// The two answers to an application, for full-time and part-time work alike. The caller adds its lines.
namespace HiringPopups {

/// The button calls `begin` and leads home.
ResultPopup Hired(ecs::World& world, const std::string& employer, PopupSoundType sound, std::function<void()> begin);
/// Without reasons it says the usual thing.
ResultPopup TurnedDown(ecs::World& world, const std::vector<std::string>& reasons, PopupSoundType sound);

} // namespace HiringPopups
