#pragma once

#include "engine/Reflect.h"

#include <compare>
#include <cstdint>
#include <string>

/// Months since the world of this life began. Serves as a date and as a length of time: an age is a date minus a birth
/// date.
struct WorldDate {
    FIELDS(WorldDate, _totalMonths)
    std::int32_t _totalMonths = 0;

    static constexpr int MonthsInYear = 12;
    static constexpr int WeeksInMonths = 4;
    static constexpr int WeeksInYear = WeeksInMonths * MonthsInYear;
    /// The end of what has not ended yet.
    static const WorldDate MinValue;
    /// A term without end.
    static const WorldDate MaxValue;

    static constexpr WorldDate FromMonths(std::int32_t months) { return {months}; }
    static constexpr WorldDate FromYears(std::int32_t years) { return {Wrapped(std::uint32_t(years) * MonthsInYear)}; }

    constexpr int TotalMonths() const { return _totalMonths; }
    /// Whole years, toward zero.
    constexpr int TotalYears() const { return _totalMonths / MonthsInYear; }
    /// What is left beside the whole years, with the sign of the date.
    constexpr int Months() const { return _totalMonths % MonthsInYear; }
    constexpr WorldDate StartOfYear() const { return FromYears(TotalYears()); }

    /// For logs, not for players.
    std::string ToString() const {
        return std::to_string(TotalYears()) + " years " + std::to_string(Months()) + " months";
    }

    constexpr auto operator<=>(const WorldDate&) const = default;
    // Terms without end are added to dates: the sum wraps around.
    friend constexpr WorldDate operator+(WorldDate a, WorldDate b) {
        return {Wrapped(std::uint32_t(a._totalMonths) + std::uint32_t(b._totalMonths))};
    }
    friend constexpr WorldDate operator-(WorldDate a, WorldDate b) {
        return {Wrapped(std::uint32_t(a._totalMonths) - std::uint32_t(b._totalMonths))};
    }
    constexpr WorldDate& operator+=(WorldDate other) { return *this = *this + other; }
    constexpr WorldDate& operator-=(WorldDate other) { return *this = *this - other; }

private:
    static constexpr std::int32_t Wrapped(std::uint32_t months) { return static_cast<std::int32_t>(months); }
};

inline constexpr WorldDate WorldDate::MinValue{INT32_MIN};
inline constexpr WorldDate WorldDate::MaxValue{INT32_MAX};
