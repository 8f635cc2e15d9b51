#include "game/services/AdsProvider.h"

#include "engine/Runtime.h"

AdsProvider& AdsProvider::Instance() { return engine::Single<AdsProvider>(); }

void AdsProvider::TryShowRewardedAd() {
    if (!IsRewardedAdReady()) return;
    _video = engine::Motion();
    _video.Pause(VideoSeconds).RealTime().OnDone([this] { OnRewardedAdSuccessful(); }).Start();
}
