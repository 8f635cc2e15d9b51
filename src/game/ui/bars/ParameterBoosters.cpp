/*
 * Links parameter widgets to the rest of the game. A booster button copies its visibility from the
 * boosts in the world, and a press hides it and sends the parameter type with the owner's id, so
 * Setup has to supply that id first. The slider routes its changes through Show, which recolours
 * the fill, tells the listeners and picks the icon.
 */
#include "game/ui/bars/ParameterBoosters.h"

#include "engine/Log.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/parameters/ParameterBoost.h"
#include "game/ui/bars/StatsSettings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/screens/ScreenUtils.h"

#include <algorithm>

using namespace Components;

ParameterBoosterButton::ParameterBoosterButton(ui::Element* parent, std::string name, ParameterType type)
    : Element(parent, std::move(name)), _parameterType(type) {
    Active = false;
    _button.Text = LocalizationProvider::GetRandom("boost");
    _button.OnClick = [this] { OnClick(); };
    EventSystem::Subscribe<NewWorldCreated>(this, &ParameterBoosterButton::Refresh);
    EventSystem::Subscribe<NextWorldDateIteration>(this, &ParameterBoosterButton::Refresh);
}

void ParameterBoosterButton::Setup(const IParametersOwner& owner) {
    _parametersOwnerId = owner.Id;
    Refresh();
}

// Goes through the boosts of all types; with none of this type, Active keeps its last state.
void ParameterBoosterButton::Refresh() {
    for (ecs::Entity entity : Vitora::Model::Instance().GetEntities<ParameterBoostComponent>())
        if (const auto& boost = entity.At<ParameterBoostComponent>(); boost.Type == _parameterType)
            Active = boost.IsActive;
}

void ParameterBoosterButton::OnClick() {
    // Comes before the sending, so whatever a handler does to Active stands. A button without an
    // owner also loses its offer and only logs.
    Active = false;
    if (_parametersOwnerId.empty())
        engine::LogError("Boost failed (" + reflect::NameOf(_parameterType) + "). Incorrect setup.");
    else
        EventSystem::Send(Messages::ParameterBooster_OnClick(_parameterType, _parametersOwnerId));
}

ParameterSliderView::ParameterSliderView(ui::Element* parent, std::string name, ::ParameterType type)
    : Element(parent, std::move(name)), _parameterType(type) {
    _title = SettingsProvider::Get<StatsSettings>().ParameterSettings(type).Name();
}

void ParameterSliderView::Init() {
    // Set before Init(float) gives the first value, so that value can already reach Show.
    _slider.OnChange = [this](float) { Show(); };
    _slider.Min = GetMinValue();
    _slider.Max = GetMaxValue();
    SetIcon();
}

void ParameterSliderView::Init(float value) {
    Init();
    _slider.Set(value);
    SetIcon();
}

void ParameterSliderView::SetSliderValue(float value) {
    if (value >= 0) _slider.Set(value);
}

void ParameterSliderView::SetRandomValue(float value) {
    // A value of 4 starts at 10; the upper end is not checked here, unlike in SetValue.
    _startValue = std::max(value, GetMinValue());
    _slider.Set(_startValue);
}

void ParameterSliderView::SetValue(float value) { _slider.Set(std::clamp(value, GetMinValue(), GetMaxValue())); }

void ParameterSliderView::Show() {
    _fill.Color = ScreenUtils::SetBarColor(_slider.Value / 100);
    SliderValueChanged(_slider.Value, _parameterType);
    SetIcon();
}

void ParameterSliderView::SetIcon() {
    // The slider counts to 100, IconOf to 1: 25 becomes 0.25.
    _icon.Picture = SettingsProvider::Get<StatsSettings>().IconOf(_parameterType, _slider.Value / 100);
}
