#pragma once

#include "game/core/EventSystem.h"

namespace Messages {
/// Something large was used and is not needed any more.
struct UnusedResourcesLoaded : ClassMessage {};
} // namespace Messages

namespace Components::Events {
struct UnloadUnusedEvent {};
} // namespace Components::Events
