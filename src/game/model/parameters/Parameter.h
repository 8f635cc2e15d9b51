#pragma once

#include "engine/Signal.h"
#include "game/core/CommonUtils.h"
#include "game/model/WorldDate.h"

#include <limits>

ENUM(OffsetToTargetMode, Up, Down, DoubleSide)

namespace Save {

struct ParameterSaveData {
    FIELDS(ParameterSaveData, Id, Min, Max, Value, Multiplier, HighestSetValue, PreviousValue,
           LastUnhandledNormalizedValue, LastChange)
    std::string Id;
    float Min = 0, Max = 0, Value = 0, Multiplier = 1, HighestSetValue = 0, PreviousValue = 0;
    float LastUnhandledNormalizedValue = 0;
    WorldDate LastChange;
};

struct DoubleParameterSaveData {
    FIELDS(DoubleParameterSaveData, Id, Min, Max, DynamicValue, ConstantValue, Multiplier, HighestSetValue,
           PreviousValue, LastChange)
    std::string Id;
    float Min = 0, Max = 0, DynamicValue = 0, ConstantValue = 0, Multiplier = 1, HighestSetValue = 0, PreviousValue = 0;
    WorldDate LastChange;
};

} // namespace Save

/// One bounded number of a person, a job or a thing. Every change is clamped, dated with the year and announced, also
/// when the number stays the same.
class Parameter {
public:
    static constexpr float Lowest = std::numeric_limits<float>::lowest();
    static constexpr float Highest = std::numeric_limits<float>::max();

    explicit Parameter(float value = 0, float min = Lowest, float max = Highest, float multiplier = 1);
    explicit Parameter(const Save::ParameterSaveData& save);
    virtual ~Parameter() = default;

    const float Min, Max;
    float Multiplier; ///< of increases only
    float HighestSetValue;
    float PreviousValue;
    WorldDate LastChange; ///< start of the year in which it last changed

    virtual float Value() const { return _value; }
    float NormalizedValue() const { return (Value() - Min) / (Max - Min); }
    ::Level4 Level4() const { return CommonUtils::NormalizedValueToLevel4(NormalizedValue()); }
    /// Whether it has changed since the window last showed it.
    bool IsUnhandled() const;
    float LastUnhandledNormalizedValue() const { return _lastUnhandledNormalizedValue; }
    void MarkAsHandled() { _lastUnhandledNormalizedValue = NormalizedValue(); }
    int NormalizedToInt(float normalized) const { return static_cast<int>(normalized * (Max - Min)); }

    void Set(float value) { SetValue(value); }
    virtual void SetValue(float value);
    void Inc(float by) { SetValue(_value + Multiplier * by); }
    void Dec(float by) { SetValue(_value - by); }
    void SetValueNormalized(float share);
    void IncNormalized(float share) { SetValueNormalized(NormalizedValue() + Multiplier * share); }
    void DecNormalized(float share) { SetValueNormalized(NormalizedValue() - share); }
    /// Goes a share of the way to `target`, never past it; `Up` and `Down` only move in their direction.
    void OffsetToTarget(float target, float offsetMultiplier, OffsetToTargetMode mode);
    void ResetToDefault() { Multiplier = 1; }

    /// Old value, new value.
    engine::Signal<float, float> OnValueChanged;

    Save::ParameterSaveData SaveData(std::string id = {}) const;

protected:
    float Clamped(float value, float max) const;
    void Changed(float previous);
    float _value;

private:
    float _lastUnhandledNormalizedValue = 0;
};

/// A parameter whose value is a part that follows from other things and a part that events move. Together they stay in
/// range: the moved part gives way.
class DoubleParameter final : public Parameter {
public:
    DoubleParameter(float value, float constantValue, float min, float max, float multiplier = 1);
    explicit DoubleParameter(const Save::DoubleParameterSaveData& save);

    float Value() const override { return _value + _constantValue; }
    float ConstantValue() const { return _constantValue; }
    float DynamicValue() const { return _value; }
    /// Sets the part that events move, as `Inc` and `Dec` do.
    void SetValue(float value) override;
    /// Announces nothing.
    void SetConstantValue(float value);

    Save::DoubleParameterSaveData SaveDoubleData(std::string id) const;

private:
    void Trim();
    float _constantValue;
};
