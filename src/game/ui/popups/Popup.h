#pragma once

#include "engine/ui/Controls.h"
#include "game/ui/kit/sound/Sounds.h"

#include <functional>
#include <string>

class PopupViewBase;

/// Base of every popup record: what a feature wants to ask or tell. A feature fills one in and hands it over
/// (ShowPopup.h, PopupExtensions.h); the class of the record chooses the view. Records have no bases but this one.
struct Popup {
    /// Whoever raised the popup.
    std::string OwnerId;
    /// A tap beside the popup does not close it.
    bool IgnoreCloseByDarkBack = false;
};

/// One button of a popup: `{.Title = "Pay", .Action = [=] { ... }, .IsGold = true}`.
struct ActionButtonSettings {
    /// Reported in `PopupButtonClick`.
    std::string Id;
    std::string Title;
    /// Marks a button that shows a video first; without a title it says so itself.
    bool ShowAdSign = false;
    bool ShowIconWithValue = false;
    float Value = 0;
    ui::Sprite Icon;
    std::function<void()> Action;
    /// Runs after `Action` and gets the open popup.
    std::function<void(PopupViewBase&)> ActionWithInstance;
    ::ActionButtonSoundType ActionButtonSoundType = ::ActionButtonSoundType::Default;
    /// A press is refused while a dropdown of the popup has no choice, and that dropdown shakes.
    bool DropdownsChoiceIsRequired = false;
    /// The same for inputs left empty.
    bool InputFieldIsRequired = false;
    bool IsGold = false;
    /// There is too little for what it promises: gold turns pale. It takes the press all the same, which says so.
    bool TooDear = false;
    bool IsGang = false;
    /// Views with a grid of buttons build it as the one that chooses at random.
    bool IsRandomButton = false;
};

/// A button that names its price. It has only its action.
struct ButtonWithPriceSettings {
    std::string Title;
    std::string PriceValue;
    std::function<void()> Action;
};
