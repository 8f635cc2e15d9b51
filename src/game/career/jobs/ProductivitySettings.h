#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"

/// What working harder and staying away do, at school and at work.
struct ProductivitySettings : Settings::Base {
    FIELDS(ProductivitySettings, WorkHarderCountPerIteration, SkipWorkCountPerIteration, WorkHarderStress,
           SkipWorkStress, StudyHarderSmartsInc, JobProductivityIncMin, EducationProductivityIncMin)
    std::int32_t WorkHarderCountPerIteration = 4, SkipWorkCountPerIteration = 2; ///< a year
    // The upper bound is never drawn.
    Range WorkHarderStress{3, 7}, SkipWorkStress{3, 8}, StudyHarderSmartsInc{2, 7};
    float JobProductivityIncMin = 10, EducationProductivityIncMin = 10; ///< of one time
};
