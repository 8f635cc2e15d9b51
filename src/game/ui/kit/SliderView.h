#pragma once

#include "game/core/SettingsProvider.h"
#include "game/ui/popups/parts/InfoFrameView.h"

namespace Settings::Slider {

/// Pictures at the ends of a slider and beside its value. A slider has a step button where it has an end picture.
struct SliderConfig {
    FIELDS(SliderConfig, Id, LeftIcon, RightIcon, ValueIcon)
    std::string Id;
    ui::Sprite LeftIcon, RightIcon, ValueIcon;
};

struct SliderConfigSet : Base {
    FIELDS(SliderConfigSet, _configs)
    std::vector<SliderConfig> _configs{{"MoneySlider", "minus", "plus", "💰"}};
    /// An id that nobody set up is reported and has no pictures.
    const SliderConfig& GetById(const std::string& id) const;
};

} // namespace Settings::Slider

/// Chooses an amount of money in steps.
class SliderView : public ShakableView {
public:
    SliderView();
    /// `minValue` and `maxValue` count steps, `valueStep` is the money of one.
    void SetData(const std::string& id, const std::string& configurationId, float minValue, float maxValue,
                 float valueStep);
    void OnLeftButtonClick() { Slider.Set(Slider.Value - 1); }
    void OnRightButtonClick() { Slider.Set(Slider.Value + 1); }

    /// Gets the money.
    std::function<void(int)> OnValueChanged;
    ui::Slider Slider{this, "slider"};

private:
    void ShowValue();
    void OnSliderValueChanged();

    ui::Text _value{this, "value"};
    ui::Image _valueImage{this, "valueIcon"};
    ui::Button _leftButton{this, "left"}, _rightButton{this, "right"};
    float _valueStep = 0;
    float _shown = 0;
};
