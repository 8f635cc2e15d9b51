/*
 * Wraps a Parameter whose bounds are fixed at 0 and 100, whether it starts from a number or from a
 * save, and passes reads and changes on to it.
 */
#pragma once

#include "game/model/parameters/Parameter.h"

/// How well somebody does in a job or school, 0 to 100.
class Productivity {
public:
    explicit Productivity(float productivity) : _productivity(0, 0, 100) { _productivity.Set(productivity); }
    explicit Productivity(Save::ParameterSaveData save) : _productivity(InRange(save)) {}

    float Value() const { return _productivity.Value(); }
    float NormalizedValue() const { return _productivity.NormalizedValue(); }
    void Set(float value) { _productivity.Set(value); }
    void Inc(float by) { _productivity.Inc(by); }
    void IncNormalized(float share) { _productivity.IncNormalized(share); }
    void Dec(float by) { _productivity.Dec(by); }
    void DecNormalized(float share) { _productivity.DecNormalized(share); }
    Save::ParameterSaveData SaveData() const { return _productivity.SaveData(); }

private:
    /// Whatever a file says.
    static const Save::ParameterSaveData& InRange(Save::ParameterSaveData& save) {
        // Overwrites the saved bounds before the Parameter is built, leaving the saved value as it
        // is. The returned reference points to the constructor's own by-value argument, which
        // lives until construction ends.
        save.Min = 0;
        save.Max = 100;
        return save;
    }
    Parameter _productivity;
};
