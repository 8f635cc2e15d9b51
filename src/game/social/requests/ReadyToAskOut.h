#pragma once

namespace Components {

/// On an NPC who has made up their mind to ask the character out.
struct ReadyToAskOut {};

} // namespace Components
