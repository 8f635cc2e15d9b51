#pragma once

#include "engine/time/Clock.h"

#include <optional>
#include <string>
#include <string_view>

/// A moment of the real clock as saves hold it: "03/05/2024 14:07:09", the fifth of March, in every language. Empty
/// where nothing happened yet.
struct SavedTime {
    static constexpr engine::Clock::Moment Never{std::chrono::sys_days{std::chrono::year{1} / 1 / 1}};
    engine::Clock::Moment Moment = Never;

    std::string ToText() const;
    static std::optional<SavedTime> FromText(std::string_view text);
    /// `Never` for what is no moment.
    static SavedTime Parse(std::string_view text) { return FromText(text).value_or(SavedTime()); }
    bool operator==(const SavedTime&) const = default;
};
