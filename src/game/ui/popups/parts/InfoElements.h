#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/core/Range.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class DefaultPopupView;

// What popups can show and ask besides text and buttons. An `Id` lets an element be shaken by name.

/// "Age  34"
struct InfoTextSettings {
    std::string Title;
    std::string Value;
    std::string Id;
    ui::Sprite LeftValueIcon;
    ui::Sprite RightValueIcon;
};

/// "Ticket  $20". The icon is the view's own.
struct InfoPriceSettings {
    std::string Title;
    std::string Value;
    std::string Id;
    ui::Sprite OverrideIcon;
    bool DisableIcon = false;
};

/// A bar that fills from `PreviousValue` to `Value`.
struct InfoBarSettings {
    std::string Id;
    std::string Title;
    float Value = 0;
    float PreviousValue = 0;
    /// 0 to 1 when there is none.
    std::optional<FloatRange> Range;
    /// "3/10" instead of "30%".
    bool UseValueFormat = false;
    /// A high value is a bad one.
    bool InvertValue = false;
};

ENUM(TwoSidesBarType, Worse, Better)

/// A bar that grows from the middle towards one of two words.
struct TwoSidesBarSettings {
    std::string Id;
    std::string Title;
    std::string LeftText;
    std::string RightText;
    float Value = 0; // 0 to 1
    TwoSidesBarType Type = TwoSidesBarType::Worse;
};

struct InputFieldSettings {
    std::string Title;
    /// The text it starts with.
    std::string InputField;
    /// The small button beside it, which usually proposes a name: send `Messages::Popup_InputFieldValueChanged`.
    std::function<void()> Action;
};

struct InfoCardsSettings {
    std::string Title;
    std::string Progress;
    std::string Content;
    std::string Info;
    ui::Sprite Icon;
    std::function<void(DefaultPopupView&)> Action;
};

/// A picture on one point of a progress scale.
struct HandleImages {
    int Index = 0;
    ui::Sprite Sprite;
};

struct PointProgressScaleSettings {
    int PointsCount = 0;
    int CurrentPoint = 0; // counted from 1
    bool CurrentPointIsGreen = false;
    /// How many points after the current one come next.
    int YellowPoints = 0;
    std::string Text;
    std::vector<HandleImages> HandleImagesList;
};

/// One of several offers, with lines that are shown only while it is selected.
template<class Value = void> struct InfoVariant;

template<> struct InfoVariant<void> {
    std::string Text;
    std::vector<::InfoTextSettings> InfoTextSettings;
    bool IsSelected = false;
    std::function<void()> OnSelected;
    std::function<void()> OnDeselected;

    InfoVariant() = default;
    InfoVariant(std::string text, std::vector<::InfoTextSettings> lines)
        : Text(std::move(text)), InfoTextSettings(std::move(lines)) {}
    virtual ~InfoVariant() = default;

    void SetSelected(bool value) {
        IsSelected = value;
        if (const auto& tell = value ? OnSelected : OnDeselected) tell();
    }
};

template<class T> struct InfoVariant : InfoVariant<> {
    T Value;
    InfoVariant(std::string text, T value, std::vector<::InfoTextSettings> lines)
        : InfoVariant<>(std::move(text), std::move(lines)), Value(std::move(value)) {}
};

struct InfoVariantsSelector {
    std::vector<std::shared_ptr<InfoVariant<>>> Variants;
    int DefaultIndex = -1;

    void SelectVariant(int place) {
        for (int i = 0; i < static_cast<int>(Variants.size()); ++i)
            Variants[static_cast<std::size_t>(i)]->SetSelected(i == place);
    }
    /// -1 when none is selected.
    int SelectedVariantIdx() const {
        for (std::size_t i = 0; i < Variants.size(); ++i)
            if (Variants[i]->IsSelected) return static_cast<int>(i);
        return -1;
    }
};

struct ToggleSettings {
    std::string Id;
    std::string Title;
    bool IsOn = false;
    std::function<void(DefaultPopupView&, const std::string& id, bool on)> Changed;
};

/// A slider in steps, which shows money. Its moves come as `Messages::Slider_ValueChanged`.
struct SliderSettings {
    /// Names the icons at its ends; the usual one is "MoneySlider".
    std::string ConfigurationId;
    int MinValue = 0;
    int MaxValue = 0;
    /// Money of one step.
    int Step = 0;
    std::string Id;
    /// For popups that report to their owner by number; the standard popup does not.
    std::function<void(int slider, int value)> OnValueChanged;
};
