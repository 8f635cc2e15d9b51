/*
 * Wraps a `Parameter` and passes each call on to it, so that the rest of the program sees a
 * productivity and not a general parameter.
 */
#pragma once

#include "game/model/Parameter.h"

/// How well somebody does in a job or school, 0 to 100.
class Productivity {
public:
    // The start value goes in through `Set`, so it is treated like any later change.
    explicit Productivity(float productivity) : _productivity(0, 0, 100) { _productivity.Set(productivity); }
    // Here the whole state comes from the save, without the 0 and 100 given above.
    explicit Productivity(const Save::ParameterSaveData& save) : _productivity(save) {}

    float Value() const { return _productivity.Value(); }
    float NormalizedValue() const { return _productivity.NormalizedValue(); }
    void Set(float value) { _productivity.Set(value); }
    void Inc(float by) { _productivity.Inc(by); }
    void IncNormalized(float share) { _productivity.IncNormalized(share); }
    void Dec(float by) { _productivity.Dec(by); }
    void DecNormalized(float share) { _productivity.DecNormalized(share); }
    Save::ParameterSaveData SaveData() const { return _productivity.SaveData(); }

private:
    Parameter _productivity;
};
