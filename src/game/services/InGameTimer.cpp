#include "game/services/InGameTimer.h"

#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"

InGameTimer* InGameTimer::Instance() { return engine::Single<ui::Stage>().FindOf<InGameTimer>(); }

void InGameTimer::Initialize() {
    if (!Instance()) engine::Single<ui::Stage>().Lasting().Add<InGameTimer>();
}

void InGameTimer::OnUpdate() {
    auto& sums = engine::Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>();
    float before = sums.TotalPlaytimeInSeconds, passed = static_cast<float>(engine::Single<engine::Clock>().Delta());
    sums.TotalPlaytimeInSeconds += passed;
    for (int minutes : {5, 10, 15, 20, 25, 30, 40, 50, 60}) {
        auto reached = static_cast<float>(minutes * 60);
        if (before < reached && reached <= sums.TotalPlaytimeInSeconds)
            AnalyticsManager::Instance().SendCustomEvent("Playtime" + std::to_string(minutes) + "Min");
    }
    if (!_activeGameType) return;
    switch (*_activeGameType) {
    case GameType::Vitora:
        sums.VitoraPlaytimeInSeconds += passed;
        return;
    case GameType::Adventure:
        sums.AdventurePlaytimeInSeconds += passed;
        return;
    case GameType::Dating:
        sums.DatingSimPlaytimeInSeconds += passed;
        return;
    }
}
