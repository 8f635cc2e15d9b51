#pragma once

#include "game/core/EventSystem.h"

#include <functional>

namespace Messages {

/// The dating app cannot reach its server any more.
struct DatingSim_ConnectionLostEvent : ClassMessage {};
/// Asks for one more try; exactly one of the two is called.
struct DatingSim_ConnectionRecheckEvent : ClassMessage {
    std::function<void()> OnConnected, OnFailed;
};

} // namespace Messages
