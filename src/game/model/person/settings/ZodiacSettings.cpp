/*
 * Finds the sign for a date: the first match in the list wins, and a date outside them all gives a
 * sign with an empty ID.
 */
#include "game/model/person/settings/ZodiacSettings.h"

#include "game/core/LocalizationProvider.h"

REGISTER_SETTINGS(ZodiacSettings);

std::string ZodiacSign::ToString() const { return LocalizationProvider::GetRandom(ID); }

ZodiacSign ZodiacSettings::CalculateSign(int month, int day) const {
    for (const ZodiacSign& sign : zodiacs)
        if (sign.CheckDate(month, day)) return sign;
    return {};
}
