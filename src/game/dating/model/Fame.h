#pragma once

#include "engine/ecs/System.h"
#include "game/dating/model/Profile.h"

namespace DatingSim {

struct FameComponent {
    Reactive<int> Level, CurrentValue, TargetValue;
    Reactive<float> RelativeValue; ///< how full the level is; 0 without a target

    void Set(const FameData& fame) const;
    FameData Data() const { return {*Level, *CurrentValue, *TargetValue}; }
};

/// How points become levels.
class FameCounter : public ecs::Shared {
public:
    static constexpr int FameForMessageValue = 1;
    static int GetFameRewardForGiftLevel(int level);

    explicit FameCounter(int startValue = 5, int secondValue = 10, int maxLevel = 500);

    int GetTargetValueForLevel(int level) const;
    /// The first level needs more than its target, further ones only have to reach theirs.
    FameData Counted(FameData fame, int value) const;
    void AddFame(const FameComponent& fame, int value, bool invokeLevelUpEvent) const;

    /// Once for any number of levels, with the last.
    engine::Signal<int> OnLevelUp;

private:
    std::vector<int> _targetValues;
    int _maxLevel;
};

} // namespace DatingSim
