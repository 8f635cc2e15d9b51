#pragma once

#include "engine/ui/Controls.h"
#include "game/core/EventSystem.h"
#include "game/model/person/Person.h"

/// Offers to raise a parameter at once, while its booster is on offer. A press takes the offer back; the rule of the
/// boosters does the rest.
class ParameterBoosterButton : public ui::Element, public EventListener {
public:
    ParameterBoosterButton(ui::Element* parent, std::string name, ParameterType type);
    void Setup(const IParametersOwner& owner);
    bool IsOffered() const { return Active; }
    bool Press() { return _button.Press(); }
    /// Asks the boosters anew: when it starts, in a new world and every year.
    void Refresh();

private:
    void OnClick();

    const ParameterType _parameterType;
    ui::Button _button{this, "button"};
    std::string _parametersOwnerId;
};

/// The same with arrows that climb inside, drawn by the window, beside the bars of characters, NPCs and dogs.
class StatBoostButton : public ParameterBoosterButton {
public:
    using ParameterBoosterButton::ParameterBoosterButton;
};

/// Sets a parameter with which somebody starts, from 10 to 100.
class ParameterSliderView : public ui::Element {
public:
    static constexpr float GetMinValue() { return 10; }
    static constexpr float GetMaxValue() { return 100; }

    ParameterSliderView(ui::Element* parent, std::string name, ParameterType type);
    void Init();
    void Init(float value);
    /// A negative value is passed over.
    void SetSliderValue(float value);
    /// Also remembers it as the start value.
    void SetRandomValue(float value);
    void SetValue(float value);

    ::ParameterType ParameterType() const { return _parameterType; }
    float Value() const { return _slider.Value; }
    float StartValue() const { return _startValue; }
    const ui::Sprite& Icon() const { return _icon.Picture; }
    const ui::ColorName& Color() const { return _fill.Color; }

    engine::Signal<float, ::ParameterType> SliderValueChanged;

private:
    void Show();
    void SetIcon();

    const ::ParameterType _parameterType;
    ui::Image _icon{this, "icon"}, _fill{this, "fill"};
    ui::Text _title{this, "title"};
    ui::Slider _slider{this, "slider"};
    float _startValue = 0;
};
