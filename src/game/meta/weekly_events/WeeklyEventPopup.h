#pragma once

#include "engine/ClassName.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/ui/popups/ResultPopup.h"

/// The poster of this week's event.
struct WeeklyEventPopup : Popup {
    /// For the log.
    std::string SpecificationInfo() const {
        return "Event type: " + (EventSettings ? engine::ClassName(typeid(*EventSettings)) : "");
    }

    std::shared_ptr<WeeklyEventSettings> EventSettings;
    WeeklyEventChecklist WeeklyEventChecklistElements;
    ui::Sprite Icon; ///< instead of the event's own
    PopupAnimationType AnimationType = PopupAnimationType::Result;
    std::function<void()> SafeButtonAction;
    std::string BottomButtonText;
    std::function<void()> BottomButtonAction;
    bool EventStarted = false;
    /// Who tries the prize on.
    std::shared_ptr<Person> Wearer;
};

/// A likeness of somebody who wears the prize of an event.
std::shared_ptr<Person> WearingPrize(const Person& person, const WeeklyEventSettings& event);
