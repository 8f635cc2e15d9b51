#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"

#include <vector>

struct HoursInWeek {
    FIELDS(HoursInWeek, DefaultSchedule, Hours, Happiness, Stress)
    bool DefaultSchedule = false; ///< dismissals compare with it
    float Hours = 40;
    FloatRange Happiness, Stress; ///< a year
};

/// The working weeks one can choose from.
struct ScheduleSettings : Settings::Base {
    FIELDS(ScheduleSettings, LocalizedText, HoursInWeeks, DefaultHoursInWeekIndex)
    ::LocalizedText LocalizedText{"career/Schedule"};
    std::vector<HoursInWeek> HoursInWeeks;
    std::int32_t DefaultHoursInWeekIndex = 0; ///< of a new job

    const HoursInWeek& DefaultSchedule() const;
    float HoursOfNewJob() const { return HoursInWeeks.at(static_cast<std::size_t>(DefaultHoursInWeekIndex)).Hours; }
};
