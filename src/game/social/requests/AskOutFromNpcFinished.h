#pragma once

namespace Components::Events {

/// The player has answered somebody who asked them out, one way or the other.
struct AskOutFromNpcFinished {};

} // namespace Components::Events
