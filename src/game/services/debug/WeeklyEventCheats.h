#pragma once

#include "engine/ui/Controls.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"

/// The console's section that begins any weekly event now, ticks its goals, and ends it.
class WeeklyEventCheats : public ui::View {
public:
    WeeklyEventCheats();

private:
    void Choose(WeeklyEventType type);
    void SetStepState(int step, bool complete) const;
    /// Closes the windows of all events, and opens that of this one around today.
    static void RunOnly(WeeklyEventType type);

    ui::Dropdown _eventDropDown{this, "dropdown"};
    ui::List _goals{this, "goals"}, _buttons{this, "buttons"};
    WeeklyEventType _chosen = WeeklyEventType::None;
};
