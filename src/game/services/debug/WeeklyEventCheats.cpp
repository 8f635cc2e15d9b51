/*
 * Lets a tester pick a weekly event, open its window around the present and tick its goals.
 * Choosing in the dropdown leads to Choose, which stores the type and rebuilds the goal switches;
 * the buttons and switches later act on that stored type. RunOnly changes the dates in the shared
 * event settings, so it reaches whatever else reads them.
 */
#include "game/services/debug/WeeklyEventCheats.h"

#include "game/model/person/PersonComponents.h"
#include "game/services/debug/DebugConsole.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"

WeeklyEventCheats::WeeklyEventCheats() {
    std::vector<ui::Option> options;
    for (auto type : reflect::ValuesOf<WeeklyEventType>()) options.push_back({reflect::NameOf(type), {}});
    _eventDropDown.Options = std::move(options);
    _eventDropDown.Chosen = 0;
    // The place in the list is cast straight to the type, which holds only while the enum's values
    // run from zero without gaps, in the order ValuesOf gives them.
    _eventDropDown.OnChoose = [this](int place) { Choose(static_cast<WeeklyEventType>(place)); };
    DebugConsole::AddButton(_buttons, "Start the event", [this] { RunOnly(_chosen); });
    DebugConsole::AddButton(_buttons, "Finish all events", [] { RunOnly(WeeklyEventType::None); });
    // Comes last because it goes through the buttons added above to set whether they can be
    // pressed.
    Choose(WeeklyEventType::None);
}

void WeeklyEventCheats::Choose(WeeklyEventType type) {
    _chosen = type;
    _buttons.Each<ui::Button>([type](ui::Button& button) { button.Interactable = type != WeeklyEventType::None; });
    // Cleared before the early return, so that an event without settings, progress or character
    // does not keep the goals of the one chosen before.
    _goals.Clear();
    const WeeklyEventSettings* event = WeeklyEventSettingsList::Get().First(type);
    const auto progress = WeeklyEventSettings::FindEventClass(type);
    ecs::Entity me = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
    if (!event || !progress || !me) return;
    int step = 0;
    for (const auto& goal : event->GetChecklist(*progress, me))
        DebugConsole::AddSwitch(_goals, goal.ChecklistText, false,
                                [this, place = step++](bool on) { SetStepState(place, on); });
}

void WeeklyEventCheats::SetStepState(int step, bool complete) const {
    const auto progress = WeeklyEventSettings::FindEventClass(_chosen);
    if (!progress) return;
    if (complete)
        progress->CompletedSteps.push_back(step);
    else
        std::erase(progress->CompletedSteps, step);
}

void WeeklyEventCheats::RunOnly(WeeklyEventType type) {
    const auto& weeks = WeeklyEventSettingsList::Get().EventSettingsList();
    // All windows are closed first, so a type that is not in the list, as None may be, leaves no
    // event open. Otherwise the chosen one gets six days with now in the middle: on the 10th, from
    // the 7th to the 13th.
    for (const auto& week : weeks) week->SetDates({}, {});
    const auto now = engine::Single<engine::Clock>().LocalNow();
    if (auto chosen = std::ranges::find(weeks, type, &WeeklyEventSettings::_eventType); chosen != weeks.end())
        (*chosen)->SetDates(now - std::chrono::days(3), now + std::chrono::days(3));
    Vitora::Model::Instance().Send(Components::UpdateCurrentScreen{});
}
