/*
 * Once a frame, unless paused, the time since the last one is added to the total and, while a mode
 * is active, to that mode's sum in the save record. Analytics hears when the total passes certain
 * minutes. Dating time marks the sums as unsaved; quitting, or calling Initialize with a timer
 * already on the stage, writes them out.
 */
#include "game/services/InGameTimer.h"

#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"

InGameTimer* InGameTimer::Instance() { return engine::Single<ui::Stage>().FindOf<InGameTimer>(); }

void InGameTimer::Initialize() {
    if (InGameTimer* timer = Instance()) return timer->SaveTimeOfDating();
    engine::Single<ui::Stage>().Lasting().Add<InGameTimer>();
}

void InGameTimer::SaveTimeOfDating() {
    if (std::exchange(_hasDated, false)) engine::Single<SaveDataManager>().SaveCommonData();
}

void InGameTimer::OnUpdate() {
    if (_isPaused) return;
    auto count = [passed = engine::Single<engine::Clock>().Delta()](double& exact, float& stored) {
        if (static_cast<float>(exact) != stored) exact = stored; // it was loaded
        stored = static_cast<float>(exact += passed);
    };
    auto& sums = engine::Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>();
    const float before = sums.TotalPlaytimeInSeconds;
    count(_exact.back(), sums.TotalPlaytimeInSeconds);
    for (int minutes : {5, 10, 15, 20, 25, 30, 40, 50, 60}) {
        auto reached = static_cast<float>(minutes * 60);
        // True just in the frame that crosses the mark: 299.99 before and 300.01 after sends the 5
        // minute event once, while a loaded total already past 300 sends none.
        if (before < reached && reached <= sums.TotalPlaytimeInSeconds)
            AnalyticsManager::Instance().SendCustomEvent("Playtime" + std::to_string(minutes) + "Min");
    }
    if (!_activeGameType) return;
    // The order must be that of GameType, which also picks the place in `_exact`.
    float* modes[] = {&sums.VitoraPlaytimeInSeconds, &sums.AdventurePlaytimeInSeconds,
                      &sums.DatingSimPlaytimeInSeconds};
    const auto mode = static_cast<std::size_t>(*_activeGameType);
    count(_exact[mode], *modes[mode]);
    // Only a game that has loaded the sums may write them.
    _hasDated |= _activeGameType == GameType::Dating && sums.VitoraPlaytimeInSeconds > 0;
}
