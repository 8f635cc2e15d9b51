#pragma once

#include "game/ui/popups/Popup.h"

#include <optional>
#include <vector>

/// Tells of a fault that the game lives with, such as a lost connection. Only its first button is shown.
struct ErrorPopup : Popup {
    std::string HeaderText;
    std::string ContentText;
    std::vector<ActionButtonSettings> ActionsSettings;
    bool CloseButtonActive = true;
    std::optional<HapticPattern> HapticType;
};
