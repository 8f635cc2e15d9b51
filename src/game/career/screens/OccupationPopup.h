#pragma once

#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

/// Tells how things stand at school or at work.
struct OccupationPopup : Popup {
    bool IsEducation = false;
    std::string OrganizationNameText;
    std::string SchoolYearsLeftText; ///< shown for a school
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::InfoPriceSettings> InfoPriceSettings;
    std::vector<::InfoBarSettings> InfoBarSettings;
    ActionButtonSettings ActionButtonSetting;
    ui::Sprite Icon;
};
