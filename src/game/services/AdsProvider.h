#pragma once

#include "engine/Signal.h"
#include "engine/time/Motion.h"

/// Stands where other games show advertisements. There are none here: a video that brings a reward is always at hand,
/// takes a breath, and is a success. Nothing else is ever shown.
class AdsProvider {
public:
    static AdsProvider& Instance();

    bool IsRewardedAdReady() const { return !_video.Running(); }
    /// False when it cannot be shown. Else the answer comes by one of the signals, never within this call.
    bool TryShowRewardedAd();

    engine::Signal<> OnRewardedAdSuccessful, OnRewardedAdFailedToDisplay, OnRewardedAdCanceled;
    /// Seconds that the player waits for a reward.
    double VideoSeconds = 1;

private:
    engine::Motion _video;
};
