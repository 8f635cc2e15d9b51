#pragma once

namespace Components {

/// The player turned the hard mode on or off; GlobalStateComponent says which.
struct HardModeStateChanged {};

} // namespace Components
