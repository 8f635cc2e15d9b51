#pragma once

#include <memory>
#include <string>

class PartTimeOccupations;

namespace Components::Events {

/// The character leaves the main occupation; the diary says it in these words.
struct Resign {
    std::string Message;
};

/// On the character: what the person does beside the main occupation from now on.
struct ChangePartTimeOccupation {
    std::shared_ptr<PartTimeOccupations> Service; ///< none for nothing
};

} // namespace Components::Events
