/*
 * Runs a slider that counts in whole steps and shows them as money. SetData picks the pictures by
 * configuration id, sets the bounds and starts at the minimum. From then on OnSliderValueChanged
 * renews the text, sends Slider_ValueChanged with the step count and hands the money to
 * OnValueChanged.
 */
#include "game/ui/kit/SliderView.h"

#include "engine/Log.h"
#include "game/core/MathUtils.h"

#include <algorithm>

REGISTER_SETTINGS(Settings::Slider::SliderConfigSet);

const Settings::Slider::SliderConfig& Settings::Slider::SliderConfigSet::GetById(const std::string& id) const {
    static const Settings::Slider::SliderConfig none;
    auto found = std::ranges::find(_configs, id, &Settings::Slider::SliderConfig::Id);
    if (found != _configs.end()) return *found;
    engine::LogWarning("no slider configuration is called \"" + id + "\"");
    return none;
}

SliderView::SliderView() {
    Slider.Whole = true;
    _leftButton.OnClick = [this] { OnLeftButtonClick(); };
    _rightButton.OnClick = [this] { OnRightButtonClick(); };
}

void SliderView::SetData(const std::string& id, const std::string& configurationId, float minValue, float maxValue,
                         float valueStep) {
    _id = id;
    const Settings::Slider::SliderConfig& config =
        SettingsProvider::Get<Settings::Slider::SliderConfigSet>().GetById(configurationId);
    _leftButton.Icon = config.LeftIcon;
    // An end without a picture loses its button, so an unknown configuration id leaves the slider
    // with neither.
    _leftButton.Active = !config.LeftIcon.empty();
    _rightButton.Icon = config.RightIcon;
    _rightButton.Active = !config.RightIcon.empty();
    _valueImage.Picture = config.ValueIcon;
    Slider.Max = maxValue;
    Slider.Min = minValue;
    Slider.Value = _shown = minValue;
    _valueStep = valueStep;
    ShowValue();
    Slider.OnChange = [this](float) { OnSliderValueChanged(); };
    EventSystem::Send(Messages::Slider_ValueChanged(static_cast<int>(*Slider.Value)));
}

void SliderView::ShowValue() { _value = MathUtils::ToMoneyString(Slider.Value * _valueStep); }

void SliderView::OnSliderValueChanged() {
    // A value equal to the one shown ends here, so a repeat sends no message and calls no
    // listener.
    if (_shown == Slider.Value) return;
    _shown = Slider.Value;
    ShowValue();
    // With a step worth 50 and the slider at 3, the message carries 3 and the listener below gets
    // 150.
    EventSystem::Send(Messages::Slider_ValueChanged(static_cast<int>(*Slider.Value)));
    if (auto changed = OnValueChanged) changed(static_cast<int>(Slider.Value * _valueStep));
}
