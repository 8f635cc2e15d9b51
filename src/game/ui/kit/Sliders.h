#pragma once

#include "engine/ui/Controls.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/looks/FacePicture.h"
#include "game/model/parameters/Parameters.h"

/// Where the slider of a parameter starts on the screen of a new life.
struct SliderConfig {
    FIELDS(SliderConfig, Type, GenerateRange)
    ParameterType Type = ParameterType::Looks;
    Range GenerateRange;
};

struct SlidersSettings : Settings::Base {
    FIELDS(SlidersSettings, SlidersConfig, MaxAmountValue, ErrorRate)
    std::vector<SliderConfig> SlidersConfig;
    /// What all start values together should come to, give or take `ErrorRate`.
    std::int32_t MaxAmountValue = 200;
    std::int32_t ErrorRate = 20;
};

/// A slider over a few colours, each point drawn in its own.
class SplitSlider : public ui::View {
public:
    SplitSlider();
    /// With fewer than two colours there is nothing to choose, and the slider is blocked.
    void Setup(int currentValue, const std::vector<appearance::Color>& colors, const std::string& title);
    float CurrentValue() const { return _slider.Value; }
    bool Interactable() const { return _slider.Interactable; }
    void SetInteractable(bool value) { _slider.Interactable = value; }
    std::function<void(int)> ValueChanged;

private:
    class ColorStop : public ui::View {
    public:
        explicit ColorStop(const appearance::Color& color) { _color.Color = color.ToText(); }
        std::string Template() const override { return "ColorStop"; }

    private:
        ui::Image _color{this, "color"};
    };

    ui::Text _title{this, "title"};
    ui::Slider _slider{this, "slider"};
    ui::List _stops{this, "stops"};
};

/// A lower and an upper bound that keep their distance. A handle pushes the other one where that is allowed.
/// No screen uses it yet.
class DoubleSlider : public ui::View {
public:
    DoubleSlider();
    float Delta = 0;
    bool IsLeftShiftAllowed = true, IsRightShiftAllowed = true;
    ui::Slider Left{this, "left"}, Right{this, "right"};
    std::function<void()> OnChange;

private:
    void OnLeftSliderValueChanged(float place);
    void OnRightSliderValueChanged(float place);
};
