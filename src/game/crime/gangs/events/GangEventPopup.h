#pragma once

#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

/// Something has happened in the gang, and there are several ways to deal with it. It cannot be closed, and its button
/// waits for a choice.
struct GangEventPopup : Popup {
    /// Its two lines are the factors and the chance; its value is the colour of that chance.
    using Way = InfoVariant<ui::ColorName>;

    std::string HeaderText, ContentText;
    ui::Sprite Icon, Patch;
    ui::ColorName Accent = "coral";
    std::shared_ptr<InfoVariantsSelector> Ways = std::make_shared<InfoVariantsSelector>();
    std::vector<ActionButtonSettings> ActionsSettings;
};
