#pragma once

#include "engine/ui/Controls.h"
#include "game/model/Parameters.h"
#include "game/model/Range.h"

/// By how much something changes a parameter.
struct ParameterRange {
    FIELDS(ParameterRange, ParameterType, Range)
    ::ParameterType ParameterType = ::ParameterType::Looks;
    FloatRange Range;
};

struct ParameterBarColor {
    FIELDS(ParameterBarColor, Range, Color)
    ::Range Range;
    ui::ColorName Color;
};

/// The colours of a parameter's bar.
struct ParameterProgressColors {
    FIELDS(ParameterProgressColors, ParameterBarColors)
    std::vector<ParameterBarColor> ParameterBarColors;

    /// The first colour whose range holds the value, else white.
    ui::ColorName GetColor(float value) const {
        for (const ParameterBarColor& bar : ParameterBarColors)
            if (bar.Range.Contains(value)) return bar.Color;
        return "#FFFFFF";
    }
};
