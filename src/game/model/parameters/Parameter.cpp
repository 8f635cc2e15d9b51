/*
 * Keeps a number in its range together with its history. Inc, Dec, the normalized setters and
 * OffsetToTarget end in the virtual SetValue, which clamps and then lets Changed date the change,
 * raise the highest value and tell subscribers. DoubleParameter overrides SetValue to move only
 * its own part, and Trim cuts that part to the room the constant part leaves. Loading goes through
 * the ordinary constructors and then puts the saved history back.
 */
#include "game/model/parameters/Parameter.h"

#include "game/model/WorldDateModule.h"
#include "game/model/parameters/Parameters.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace {

WorldDate ThisYear() { return WorldDateModule::CurrentDate().StartOfYear(); }

// The tolerance is a millionth of the larger number, about 0.00005 at 50. The small floor is
// needed for two zeros, where the strict comparison would otherwise fail.
bool AboutEqual(float a, float b) {
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * 1.401298e-45f);
}

} // namespace

Parameter::Parameter(float value, float min, float max, float multiplier)
    : Min(min),
      Max(max),
      Multiplier(multiplier),
      HighestSetValue(value),
      PreviousValue(value),
      LastChange(ThisYear()),
      _value(Clamped(value, max)) {
    // Starts as already shown: in a range of 0 to 200, a value of 50 gives 0.25, which IsUnhandled
    // turns back into 50.
    _lastUnhandledNormalizedValue = (_value - Min) / (Max - Min);
}

Parameter::Parameter(const Save::ParameterSaveData& save) : Parameter(save.Value, save.Min, save.Max, save.Multiplier) {
    // The constructor above has stamped the current year and the loaded value as history, so these
    // lines must come after it.
    LastChange = save.LastChange.StartOfYear();
    HighestSetValue = save.HighestSetValue;
    PreviousValue = save.PreviousValue;
}

Save::ParameterSaveData Parameter::SaveData(std::string id) const {
    return {std::move(id), Min, Max, Value(), Multiplier, HighestSetValue, PreviousValue, 0, LastChange};
}

// Min wins if max lies below it, which can happen when DoubleParameter passes what its constant
// part leaves. std::clamp would be undefined there.
float Parameter::Clamped(float value, float max) const { return std::max(Min, std::min(value, max)); }

bool Parameter::IsUnhandled() const { return !AboutEqual(Min + _lastUnhandledNormalizedValue * (Max - Min), Value()); }

void Parameter::SetValue(float value) {
    PreviousValue = _value;
    _value = Clamped(value, Max);
    Changed(PreviousValue);
}

// Call it after the new value is stored. Subscribers come last and so find the date and the
// highest value up to date.
void Parameter::Changed(float previous) {
    LastChange = ThisYear();
    float now = Value();
    HighestSetValue = std::max(HighestSetValue, now);
    OnValueChanged(previous, now);
}

void Parameter::SetValueNormalized(float share) { SetValue(Min + std::clamp(share, 0.f, 1.f) * (Max - Min)); }

void Parameter::OffsetToTarget(float target, float offsetMultiplier, OffsetToTargetMode mode) {
    float value = Value(), step = value + (target - value) * offsetMultiplier;
    bool down = target < value;
    switch (mode) {
    case OffsetToTargetMode::Up:
        // Returns without a set, so nothing is dated or announced.
        if (down) return;
        break;
    case OffsetToTargetMode::Down:
        if (target > value) return;
        down = true;
        break;
    case OffsetToTargetMode::DoubleSide:
        break;
    default:
        throw std::out_of_range("mode");
    }
    // From 20 towards 60 with a multiplier of 0.25 the step is 30; with 2 it would be 100, and the
    // bound stops it at 60.
    SetValue(down ? std::max(target, step) : std::min(target, step));
}

// ---------------------------------------------------------------- two parts

DoubleParameter::DoubleParameter(float value, float constantValue, float min, float max, float multiplier)
    : Parameter(value, min, max, multiplier), _constantValue(constantValue) {
    Trim();
}

DoubleParameter::DoubleParameter(const Save::DoubleParameterSaveData& save)
    : DoubleParameter(save.DynamicValue, save.ConstantValue, save.Min, save.Max, save.Multiplier) {
    LastChange = save.LastChange.StartOfYear();
    HighestSetValue = save.HighestSetValue;
    PreviousValue = save.PreviousValue;
}

Save::DoubleParameterSaveData DoubleParameter::SaveDoubleData(std::string id) const {
    return {std::move(id), Min, Max, _value, _constantValue, Multiplier, HighestSetValue, PreviousValue, LastChange};
}

// With a Max of 100 and a constant part of 30, the moved part can reach 70. What is cut off does
// not come back when the constant part shrinks.
void DoubleParameter::Trim() { _value = Clamped(_value, Max - _constantValue); }

void DoubleParameter::SetValue(float value) {
    // The total, not the moved part, so that subscribers get old and new values of the same kind.
    PreviousValue = Value();
    _value = value;
    Trim();
    Changed(PreviousValue);
}

void DoubleParameter::SetConstantValue(float value) {
    // Taken before the change, which may lower the total.
    HighestSetValue = std::max(HighestSetValue, Value());
    _constantValue = Clamped(value, Max);
    Trim();
}

std::optional<std::int64_t> detail::ParseElement(const reflect::EnumTable& table, std::string_view name) {
    if (auto value = table.FindValue(name)) return value;
    std::int64_t number = 0;
    auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
    // The whole text must be a number: "16" passes, "16x" is reported.
    if (error == std::errc() && !name.empty() && end == name.data() + name.size()) return number;
    CommonUtils::SendHandledError("Can't parse elementName(" + std::string(name) + ") to enum element of type " +
                                  std::string(table.Name));
    return std::nullopt;
}
