#pragma once

#include <string>

namespace DatingSim {

class StandIn;

/// The stand-in that runs inside the game.
namespace EmbeddedStandIn {

/// Starts it at the first call, with its data in that folder, or in memory for an empty one. Empty when it cannot run.
std::string Address(const std::string& folder);
/// None before it was asked for.
StandIn* Running();

} // namespace EmbeddedStandIn
} // namespace DatingSim
