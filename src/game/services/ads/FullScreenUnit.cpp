/*
 * Listens to the SDK's events for one kind of ad and loads the next whenever one was hidden, could
 * not be displayed or failed to load, in the last case after a wait.
 */
#include "game/services/ads/FullScreenUnit.h"

#include "engine/Runtime.h"

#include <algorithm>

FullScreenUnit::FullScreenUnit(engine::AdKind kind) : _kind(kind) {
    engine::AdsSdk::Unit& unit = engine::Single<engine::AdsSdk>().Of(kind);
    _events = {unit.Loaded.Subscribe([this](const engine::AdInfo&) { _retryAttempt = 0; }),
               unit.LoadFailed.Subscribe([this] { RetryLater(); }), unit.DisplayFailed.Subscribe([this] { Load(); }),
               unit.Hidden.Subscribe([this](const engine::AdInfo&) { Load(); })};
}

void FullScreenUnit::Load() const { engine::Single<engine::AdsSdk>().Load(_kind); }

bool FullScreenUnit::IsReady() const { return engine::Single<engine::AdsSdk>().IsReady(_kind); }

bool FullScreenUnit::TryShow() const {
    if (!IsReady()) return false;
    engine::Single<engine::AdsSdk>().Show(_kind);
    return true;
}

void FullScreenUnit::RetryLater() {
    // The wait doubles with each failure in a row, 2, 4, 8 seconds and so on up to 64, where it
    // stays until a load succeeds.
    _retryAttempt = std::min(6, _retryAttempt + 1);
    _retry.Kill();
    _retry = engine::Motion();
    _retry.Pause(1 << _retryAttempt).RealTime().OnDone([this] { Load(); }).Start();
}
