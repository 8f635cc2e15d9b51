#pragma once

#include "game/core/Range.h"
#include "game/model/parameters/Parameters.h"

/// By how much something changes a parameter.
struct ParameterRange {
    FIELDS(ParameterRange, ParameterType, Range)
    ::ParameterType ParameterType = ::ParameterType::Looks;
    FloatRange Range;
};
