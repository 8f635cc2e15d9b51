#pragma once

#include "game/model/Parameters.h"
#include "game/model/Range.h"

/// By how much something changes a parameter.
struct ParameterRange {
    FIELDS(ParameterRange, ParameterType, Range)
    ::ParameterType ParameterType = ::ParameterType::Looks;
    FloatRange Range;
};
