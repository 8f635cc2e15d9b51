#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/model/occupation/EducationSettings.h"

class Npc;
class Parameter;

struct SurrogatesSettings : Settings::Base {
    FIELDS(SurrogatesSettings, _accessAge, _ageRange, _countSurrogates, _maxAgeCriteria, _ageBonusCost,
           _educationBonusCost, _stepCostLow, _stepCostBig, _rangeParameterCost, _minCost, _chanceRejectBySurrogate,
           _conformintyAccess, _higherEducation, _text)
    std::int32_t _accessAge = 18;
    Range _ageRange; ///< of the surrogates; the upper end is never drawn
    std::int32_t _countSurrogates = 0;

    // The fee: more for who is young and has studied, and for each point of smarts, looks and craziness above 50.
    std::int32_t _maxAgeCriteria = 0, _ageBonusCost = 0, _educationBonusCost = 0;
    std::vector<EducationGroup> _higherEducation;
    std::int32_t _stepCostLow = 0, _stepCostBig = 0; ///< for a point within the range, and beyond it
    Range _rangeParameterCost;
    std::int32_t _minCost = 0;

    float _chanceRejectBySurrogate = 0; ///< of 0 to 1, for a couple who are only going out
    float _conformintyAccess = 0;       ///< a partner who has so much refuses
    LocalizedText _text{"health/Surrogates"};

    int CalculateCost(const Npc& npc) const;
    int ParameterCost(const Parameter& parameter) const;
};
