#pragma once

#include <string>

namespace Components::Events {

/// In the frame in which a new life begins. Who creates the world removes it.
struct NewWorldCreated {
    std::string Id;
};
/// In the frame in which a stored life goes on.
struct WorldLoaded {
    std::string Id;
};

} // namespace Components::Events
