#pragma once

#include "game/core/SettingsProvider.h"
#include "game/model/Parameters.h"
#include "game/model/Range.h"

#include <vector>

struct ParametersMultiplier {
    FIELDS(ParametersMultiplier, ParameterType, Multiplier)
    ::ParameterType ParameterType = ::ParameterType::Looks;
    float Multiplier = 1;
};

/// What holds for the whole game. The switches at the end are for developers; the console writes them.
struct CommonSettings : Settings::Base {
    FIELDS(CommonSettings, _adulthood, _adultMoneyGenerationRange, CharacterParametersMultiplier,
           DisableJobRequirements)
    std::int32_t _adulthood = 18;
    FloatRange _adultMoneyGenerationRange{0, 300000};
    /// What increases of the character's parameters are multiplied by, unless the life is a hard one.
    std::vector<ParametersMultiplier> CharacterParametersMultiplier;

    bool DisableJobRequirements = false;

    /// In whole years.
    int Adulthood() const { return _adulthood; }
    /// Another amount at every call.
    float AdultMoneyGenerationRange() const { return _adultMoneyGenerationRange.GetRandom(); }
};
