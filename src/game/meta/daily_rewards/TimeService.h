#pragma once

#include "engine/time/Clock.h"

#include <memory>
#include <optional>

/// Who says which day it is. A server on another machine is the only authority while it is named. One on this machine
/// would only read the device's clock, so that answers whenever it does not.
namespace TimeService {

/// Filled in between frames. Whoever has gone by then simply never looks at it.
struct Answer {
    bool HasCome = false;
    std::optional<engine::Clock::Moment> Time; ///< UTC; none when the request failed
};

std::shared_ptr<const Answer> Ask();
bool IsReachable();

} // namespace TimeService
