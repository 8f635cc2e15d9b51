#pragma once

#include "game/core/LocalizationProvider.h"

/// A country or city as the player's language calls it. Saves keep the English name, and most places have no other.
inline std::string PlaceName(const std::string& name) {
    std::string spoken = LocalizationProvider::TryGetRandom({"model/Places"}, name);
    return spoken.empty() ? name : spoken;
}
