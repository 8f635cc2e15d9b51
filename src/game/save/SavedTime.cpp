/*
 * Turns a moment into text of whole seconds and back, with empty text standing for Never in both
 * directions.
 */
#include "game/save/SavedTime.h"

#include <cstdio>

std::string SavedTime::ToText() const {
    if (Moment == Never) return {};
    // Rounds down rather than towards zero, so a moment one second before 1970 gives 12/31/1969
    // 23:59:59 and no negative time.
    auto day = std::chrono::floor<std::chrono::days>(Moment);
    std::chrono::year_month_day date(day);
    std::chrono::hh_mm_ss time(std::chrono::floor<std::chrono::seconds>(Moment - day));
    char text[40];
    std::snprintf(text, sizeof text, "%02u/%02u/%04d %02d:%02d:%02d", unsigned(date.month()), unsigned(date.day()),
                  int(date.year()), int(time.hours().count()), int(time.minutes().count()),
                  int(time.seconds().count()));
    return text;
}

std::optional<SavedTime> SavedTime::FromText(std::string_view text) {
    if (text.empty()) return SavedTime();
    unsigned month = 0, day = 0, hour = 0, minute = 0, second = 0;
    int year = 0, end = 0;
    std::string whole(text);
    // %n stores the characters read and is not counted among the six. With one letter after a full
    // 19-character text, end is 19 but the size 20, so it is refused.
    if (std::sscanf(whole.c_str(), "%2u/%2u/%4d %2u:%2u:%2u%n", &month, &day, &year, &hour, &minute, &second, &end) !=
            6 ||
        end != static_cast<int>(whole.size()))
        return std::nullopt;
    std::chrono::year_month_day date{std::chrono::year{year}, std::chrono::month{month}, std::chrono::day{day}};
    if (!date.ok() || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return SavedTime{std::chrono::sys_days{date} + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                     std::chrono::seconds(second)};
}
