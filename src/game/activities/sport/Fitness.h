#pragma once

#include "game/activities/common/Visit.h"

/// What sport is enjoyed by: strength, endurance and skill, from 0 to 1 each, added up.
inline float Fitness(const Visit& visit) {
    return visit.My(ParameterType::Strength).NormalizedValue() + visit.My(ParameterType::Endurance).NormalizedValue() +
           visit.My(SkillType::Physical).NormalizedValue();
}
