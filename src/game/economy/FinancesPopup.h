#pragma once

#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

/// What is there, what comes in and what goes out.
struct FinancesPopup : Popup {
    std::vector<::InfoPriceSettings> InfoPriceSettings;
    ActionButtonSettings ActionsSetting;
};
