#pragma once

#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/save/StateHolder.h"

namespace Save {

struct WeeklyEventSave {
    FIELDS(WeeklyEventSave, WeeklyEventComponent)
    Components::WeeklyEventComponent WeeklyEventComponent;
};

struct WeeklyEventSaveData : SaveRecord<WeeklyEventSaveData, json::Form::Tagged> {
    FIELDS(WeeklyEventSaveData, Events)
    std::vector<WeeklyEventSave> Events;

    /// An event that this version does not know is reported and left out; the prizes of the others stay.
    void FromText(const std::string& text) override;
};

} // namespace Save
