/*
 * Keeps two kinds of slider within their rules. SplitSlider turns a list of colours into stops and
 * reports the chosen place as an index; DoubleSlider corrects its two handles after each move and
 * tells its listener afterwards.
 */
#include "game/ui/kit/Sliders.h"

REGISTER_SETTINGS(SlidersSettings);

SplitSlider::SplitSlider() {
    _slider.Whole = true;
    _slider.OnChange = [this](float value) {
        if (auto changed = ValueChanged) changed(static_cast<int>(value));
    };
}

void SplitSlider::Setup(int currentValue, const std::vector<appearance::Color>& colors, const std::string& title) {
    while (!_stops.Children().empty()) _stops.Release(*_stops.Children().back());
    for (const appearance::Color& color : colors) _stops.Add<ColorStop>(color);
    _title = title;
    _slider.Label = title;
    _slider.Min = 0;
    // Places count from zero: four colours give 0 to 3. One colour or none leaves a range of zero
    // length.
    _slider.Max = colors.size() < 2 ? 0 : static_cast<float>(colors.size() - 1);
    _slider.Value = colors.size() < 2 ? 0 : static_cast<float>(currentValue);
    _slider.Interactable = colors.size() >= 2;
}

DoubleSlider::DoubleSlider() {
    Left.OnChange = [this](float place) { OnLeftSliderValueChanged(place); };
    Right.OnChange = [this](float place) { OnRightSliderValueChanged(place); };
}

void DoubleSlider::OnRightSliderValueChanged(float place) {
    // With Delta 2, Left at 4 and Right dragged to 5, Left goes to 3 if it may and Min allows;
    // otherwise Right returns to 6.
    if (place < Left.Value + Delta) {
        if (IsLeftShiftAllowed && Left.Min <= place - Delta)
            Left.Value = place - Delta;
        else
            Right.Value = Left.Value + Delta;
    }
    if (auto change = OnChange) change();
}

void DoubleSlider::OnLeftSliderValueChanged(float place) {
    if (place > Right.Value - Delta) {
        if (IsRightShiftAllowed && Right.Max >= place + Delta)
            Right.Value = place + Delta;
        else
            Left.Value = Right.Value - Delta;
    }
    if (auto change = OnChange) change();
}
