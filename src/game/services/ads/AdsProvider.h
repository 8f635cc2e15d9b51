#pragma once

#include "game/services/ads/FullScreenUnit.h"

/// The game's one front to the network of advertisements. It keeps the units loaded, reports to analytics, and holds
/// interstitials apart; when to ask for one is up to the worlds.
class AdsProvider {
public:
    AdsProvider();
    static AdsProvider& Instance();
    /// For who cleans up at the end, and must not make a new one.
    static bool IsDestroyed();

    void ShowBanner();
    void HideBanner();

    /// Nothing happens, then or later, when none is loaded or its time has not come.
    void TryShowInterstitial();
    void StartInterstitialDelayTimer(float seconds);
    /// A life begins with the same quiet minutes as a run. Nothing shortens them.
    void StartInterstitialDelayTimerForNewLife();
    /// A wait that is running ends so long after it began.
    void ChangeDelayBetweenInterstitialsSec(float seconds);

    bool IsRewardedAdReady() const { return _rewarded.IsReady(); }
    /// False when it cannot be shown. Else the answer comes by one of the signals, never within this call.
    bool TryShowRewardedAd();

    engine::Signal<> OnInterstitialDisplayed;
    engine::Signal<> OnRewardedAdSuccessful, OnRewardedAdFailedToDisplay, OnRewardedAdCanceled;

private:
    void Listen();

    FullScreenUnit _interstitial{engine::AdKind::Interstitial}, _rewarded{engine::AdKind::Rewarded};
    std::vector<engine::Subscription> _events;
    float _delayToNextInterstitialSec, _delayToFirstInterstitialSec;
    /// In real seconds since the start of the program.
    double _timerStart = 0, _timerEnd = -1, _graceEnd = -1;
    bool _rewardAdSuccess = false;
};
