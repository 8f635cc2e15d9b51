/*
 * Turns fame points into levels and publishes the result through reactive members. AddFame takes a
 * snapshot, lets Counted work out the new figures without side effects, writes them back and then
 * signals a level-up.
 */
#include "game/dating/model/Fame.h"

#include <limits>

namespace DatingSim {

void FameComponent::Set(const FameData& fame) const {
    Level.Set(fame.Level);
    CurrentValue.Set(fame.Value);
    TargetValue.Set(fame.TargetValue);
    RelativeValue.Set(fame.TargetValue > 0 ? static_cast<float>(fame.Value) / static_cast<float>(fame.TargetValue) : 0);
}

int FameCounter::GetFameRewardForGiftLevel(int level) {
    constexpr int ByLevel[] = {500, 500, 1500, 2500, 5000, 50000};
    // Levels outside 1 to 5 use the first entry, 500.
    return ByLevel[level >= 1 && level <= 5 ? level : 0];
}

FameCounter::FameCounter(int startValue, int secondValue, int maxLevel)
    : _targetValues{startValue, secondValue}, _maxLevel(maxLevel) {
    auto& t = _targetValues;
    // Each target is the sum of the two before it: 5, 10, 15, 25, 40. From 10 on an older target
    // is subtracted, so the tenth is 445 + 275 - 105 = 615. From 20 on each increase repeats the
    // one before last, which keeps growth linear.
    for (std::size_t k = 2; static_cast<int>(k) < maxLevel - 2; ++k)
        t.push_back(t[k - 1] + t[k - 2] - (k >= 20 ? t[k - 3] : k >= 10 ? t[k - 4] : 0));
}

int FameCounter::GetTargetValueForLevel(int level) const {
    return level >= 0 && level < std::ssize(_targetValues) ? _targetValues[static_cast<std::size_t>(level)] : 20;
}

FameData FameCounter::Counted(FameData fame, int value) const {
    if (fame.Level >= _maxLevel) return fame;
    // The figures may be a server's, so neither their sum nor the number of levels is trusted.
    std::int64_t points = std::int64_t(fame.Value) + value;
    // With 15 points at level 0 and target 5, 15 >= 6 leaves 10 at level 1; then 10 >= 10 leaves 0
    // at level 2. Exactly 5 points would not have been enough.
    for (bool first = true; fame.Level < _maxLevel && points >= std::int64_t(fame.TargetValue) + first; first = false) {
        points -= fame.TargetValue;
        fame.Level = std::max(fame.Level, 0) + 1;
        fame.TargetValue = GetTargetValueForLevel(fame.Level);
    }
    fame.Value = static_cast<int>(std::clamp<std::int64_t>(points, 0, std::numeric_limits<int>::max()));
    return fame;
}

void FameCounter::AddFame(const FameComponent& fame, int value, bool invokeLevelUpEvent) const {
    const FameData before = fame.Data(), after = Counted(before, value);
    if (before.Level >= _maxLevel) return;
    // Written before the signal, so listeners read the new level.
    fame.Set(after);
    if (invokeLevelUpEvent && after.Level != before.Level) OnLevelUp(after.Level);
}

} // namespace DatingSim
