#pragma once

#include <memory>
#include <optional>
#include <string>

class Character;
class Npc;

namespace Components {

/// On the person who takes a new name. What is not given stays.
struct NewPersonName {
    std::optional<std::string> NewFirstName, NewLastName;
};

/// After a divorce: the player says which last name to keep. A `PopupQueueComponent` beside it names the queue that
/// ends with this question.
struct ChooseLastNameOnBreak {
    std::shared_ptr<::Character> Character;
    std::shared_ptr<::Npc> Npc;
    bool IsNpcChangeLastName = false; ///< back to the name of birth
};
/// On the character, from a divorce until that is said.
struct LastNameToChoose {
    bool IsAsked = false; ///< since the life was loaded
};

} // namespace Components
