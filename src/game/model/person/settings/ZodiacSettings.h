/*
 * Describes the signs of the zodiac by their first and last days and finds the one for a date.
 */
#pragma once

#include "game/core/SettingsProvider.h"

#include <string>
#include <vector>

struct ZodiacSign {
    FIELDS(ZodiacSign, ID, monthMin, dayMin, monthMax, dayMax)
    std::string ID; ///< key of its name
    std::int32_t monthMin = 0, dayMin = 0, monthMax = 0, dayMax = 0;

    // Expects a sign to end in the month after the one it begins in, so one bound per month is
    // enough. With 12/22 to 1/19, January 5 passes by the second half, and the turn of the year
    // needs no special case.
    bool CheckDate(int month, int day) const {
        return (month == monthMin && day >= dayMin) || (month == monthMax && day <= dayMax);
    }
    std::string ToString() const;
};

struct ZodiacSettings : Settings::Base {
    FIELDS(ZodiacSettings, zodiacs)
    std::vector<ZodiacSign> zodiacs;

    ZodiacSign CalculateSign(int month, int day) const;
};
