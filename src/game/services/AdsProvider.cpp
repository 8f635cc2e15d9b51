/*
 * Plays a reward video as a real-time pause that ends in the success signal, one at a time.
 */
#include "game/services/AdsProvider.h"

#include "engine/Runtime.h"

AdsProvider& AdsProvider::Instance() { return engine::Single<AdsProvider>(); }

bool AdsProvider::TryShowRewardedAd() {
    if (!IsRewardedAdReady()) return false;
    _video = engine::Motion();
    _video.Pause(VideoSeconds).RealTime().OnDone([this] { OnRewardedAdSuccessful(); }).Start();
    return true;
}
