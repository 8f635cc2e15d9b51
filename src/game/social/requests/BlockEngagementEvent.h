#pragma once

namespace Components {

/// The character was caught cheating: nobody proposes in the next year step. On an entity of its own.
struct BlockEngagementEvent {};

} // namespace Components
