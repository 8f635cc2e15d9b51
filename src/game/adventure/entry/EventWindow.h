#pragma once

#include "game/adventure/AdventureState.h"
#include "game/meta/CommonSaveData.h"

#include <optional>

namespace Adventure {

/// The days in which the island is new. It is open on all others too.
namespace EventWindow {

/// For either world: the stored window with the day's attempts, or a new one.
Components::AdventureComponent Build(const Save::AdventureStateSaveData& saved);
/// Of the world that runs; none without one.
AdventureState* GetAdventureState();

bool HasBegun();
/// The time until it begins, then the time until it ends; none after that.
std::optional<std::string> TimeLeft();

} // namespace EventWindow

} // namespace Adventure
