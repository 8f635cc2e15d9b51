/*
 * Holds the settings for orientation: the age from which it counts, the weights, a table of
 * reactions and the texts.
 */
#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/model/person/CSRTable.h"

struct SexualitySettings : Settings::Base {
    FIELDS(SexualitySettings, _age, _straightChance, _bisexualChance, _homosexualChance, _reactions, _text)
    std::int32_t _age = 18; ///< nobody's orientation is a matter before
    // The defaults add up to 100, so each also reads as a percentage.
    float _straightChance = 70, _bisexualChance = 20, _homosexualChance = 10; ///< weights
    CSRTable _reactions;
    LocalizedText _text{"social/romance/Sexuality"};
};
