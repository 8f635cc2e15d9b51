#pragma once

#include "game/ui/popups/Popup.h"

#include <vector>

class Character;

/// Greets the player who comes back to a life.
struct StartPopup : Popup {
    std::string BubbleText;
    std::shared_ptr<Character> Person;
    std::vector<ActionButtonSettings> ActionsSettings;
};
