#pragma once

#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

/// What the court has decided, as a form with a stamp on it. Only its button closes it.
struct VerdictPopup : Popup {
    std::string HeaderText, ContentText;
    ui::Sprite Icon;
    std::vector<InfoTextSettings> Lines;
    std::vector<InfoBarSettings> Bars;
    bool Guilty = false;
    std::string Stamp;
    ActionButtonSettings Ok;
};
