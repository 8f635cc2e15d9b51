#pragma once

#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/DropdownSettings.h"
#include "game/ui/popups/parts/InfoElements.h"

class Person;

/// The popup that almost every feature uses. Whatever is filled in is shown, in one order: picture, scale, variants,
/// lines, prices, bars, inputs, cards, dropdowns, sliders, buttons, toggles.
struct DefaultPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const { return "Header: " + HeaderText; }

    std::string HeaderText;
    std::string ContentText;
    ui::Sprite Icon;
    std::optional<::PointProgressScaleSettings> PointProgressScaleSettings;
    std::vector<ActionButtonSettings> ActionsSettings;
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::InfoPriceSettings> InfoPriceSettings;
    std::vector<::InfoBarSettings> InfoBarSettings;
    std::vector<::InputFieldSettings> InputFieldSettings;
    std::vector<std::shared_ptr<::DropdownSettings<>>> DropdownSettings;
    std::vector<::SliderSettings> SliderSettings;
    std::vector<::ToggleSettings> ToggleSettings;
    std::shared_ptr<::InfoVariantsSelector> InfoVariantsSelector;
    std::vector<InfoCardsSettings> InfoCardSettings;
    /// Without it only a button or the feature closes the popup.
    bool CloseButtonActive = true;
    std::optional<HapticPattern> HapticType;
    /// Gets the built view before it is shown.
    std::function<void(DefaultPopupView&)> SetupComplete;
    /// Of the stage.
    ui::ColorName Accent = "sky";
    /// Somebody who has died: their face stands under the night sky, and the picture beside it.
    std::shared_ptr<::Person> Remembered;
};
