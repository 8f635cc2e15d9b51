#pragma once

#include "game/core/EventSystem.h"

namespace Messages {

/// The world is ready: offer to go on with the stored life or to begin one.
struct ShowStartScreen : ClassMessage {};

} // namespace Messages
