/*
 * Finds the working week marked as the usual one; the first marked wins, none throws.
 */
#include "game/career/jobs/ScheduleSettings.h"

REGISTER_SETTINGS(ScheduleSettings);

const HoursInWeek& ScheduleSettings::DefaultSchedule() const {
    for (const HoursInWeek& week : HoursInWeeks)
        if (week.DefaultSchedule) return week;
    throw std::out_of_range("no working week is marked as the usual one");
}
