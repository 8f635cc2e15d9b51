#pragma once

#include "engine/OrderedMap.h"
#include "game/model/looks/Emotions.h"
#include "game/ui/popups/parts/DropdownSettings.h"
#include "game/ui/popups/parts/InfoElements.h"

/// What rules tell the screens: `world.Post(UpdateCurrentScreen{})`. Screens hear it on the bus in the same frame.
namespace Components::Events {

/// What is shown no longer holds; read it anew.
struct UpdateCurrentScreen {};
struct RefreshActionScreenButtons {};
struct UpdateParameterAnimation {};

/// On the entity of an NPC, whose face shows it.
struct PersonEmotionEventComponent {
    ::AnimationType AnimationType{};
};

/// What a person's or a dog's screen says and asks during a talk; on the entity that carries the talk.
struct UIViewActivities {
    std::string ActivityTitle;
    std::string Message;
    engine::OrderedMap<int, std::string> ButtonChoices;
    std::shared_ptr<DropdownSettings<>> DropListChoices;
    bool EnableSlider = false;
    float SliderMinValue = 0, SliderMaxValue = 0, SliderValueStep = 0;
    std::vector<InfoBarSettings> BarTitleSettings;
};

} // namespace Components::Events
