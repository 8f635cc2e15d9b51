/*
 * Gives popup elements their ids and stores fixed values as callbacks, so that a popup asks for a
 * constant in the same way as for a value worked out when it is built.
 */
#include "game/stories/autoactivity/Elements.h"

#include "game/model/BaseObject.h"
#include "game/ui/popups/ShowPopup.h"

namespace AutoActivity {

Element::Element() : Id(BaseObject::NewId()) {}

void Element::DoShake() const { EventSystem::Send(Messages::InteractivityStep_OnDoShakeInvoke(Id)); }

TextInfoField::TextInfoField(std::string value, ui::Sprite leftIcon, ui::Sprite rightIcon) {
    SetValue = [value = std::move(value)] { return value; };
    LeftIcon = std::move(leftIcon);
    RightIcon = std::move(rightIcon);
}

PriceInfoField::PriceInfoField(std::int64_t value) {
    IsPrice = true;
    SetValue = [value] { return std::to_string(value); };
}

Slider::Slider(std::string configurationId, int min, int max, int step)
    : ConfigurationId(std::move(configurationId)), SetValue([=] {
          return Scale{min, max, step};
      }) {}

void Slider::ValueChanged(int value) {
    // Stored before the callback runs, so a callback that reads Value finds the new place.
    Value = value;
    if (OnValueChanged) OnValueChanged(value);
}

} // namespace AutoActivity
