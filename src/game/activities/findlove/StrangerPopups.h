#pragma once

#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

class Npc;

// The cards of strangers. The first of their lines is the name; the others stand below it as pills.

/// Somebody to go out with.
struct FindLovePopup : Popup {
    std::string HeaderText;
    std::shared_ptr<::Npc> Npc;
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::ActionButtonSettings> ActionButtonSettings;
};

/// Somebody for one night.
struct HookUpPopup : Popup {
    std::string HeaderText;
    std::string ContentText;
    std::shared_ptr<::Npc> Npc;
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::InfoBarSettings> InfoBarSettings;
    std::vector<::ActionButtonSettings> ActionButtonSettings;
};
