/*
 * Passes the advertising SDK's events on to analytics and to the provider's own signals, and
 * decides by time whether an interstitial may come. Two ends in real seconds rule that: one is set
 * anew after an interstitial or an earned reward, the other at the start of a run or a life. For a
 * rewarded ad, the reward event only sets a flag, and hiding the ad turns that flag into success
 * or cancellation.
 */
#include "game/services/ads/AdsProvider.h"

#include "engine/Runtime.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "game/core/AnalyticsManager.h"
#include "game/services/ServerConfig.h"

#include <algorithm>

namespace {
double RealNow() { return engine::Single<engine::Clock>().RealSeconds(); }
} // namespace

AdsProvider& AdsProvider::Instance() { return engine::Single<AdsProvider>(); }
bool AdsProvider::IsDestroyed() { return !engine::Runtime::Current().Has<AdsProvider>(); }

AdsProvider::AdsProvider() {
    const AdsSettings& settings = ServerConfig::Instance().Data.AdsSettings;
    // It is made while the game loads, before this start is counted.
    const bool isFirstRun = engine::Single<engine::Preferences>().GetInt("is_first_launch") == 0;
    _delayToNextInterstitialSec = settings.DelayToNextInterstitialSec.Default;
    _delayToFirstInterstitialSec = static_cast<float>(
        60 * (isFirstRun ? settings.FirstLaunchDelayToAdvertising : settings.LaunchDelayToAdvertising));
    Listen();
    engine::Single<engine::AdsSdk>().Load(engine::AdKind::Banner);
    // The banner is loaded ahead but stays out of sight until ShowBanner is called.
    HideBanner();
    _interstitial.Load();
    _rewarded.Load();
    StartInterstitialDelayTimerForNewLife();
}

void AdsProvider::Listen() {
    using engine::AdInfo, engine::AdKind;
    auto& sdk = engine::Single<engine::AdsSdk>();
    auto& analytics = AnalyticsManager::Instance();
    auto &interstitial = sdk.Of(AdKind::Interstitial), &rewarded = sdk.Of(AdKind::Rewarded);
    _events = {
        sdk.Of(AdKind::Banner).RevenuePaid.Subscribe([&analytics](const AdInfo& ad) {
            analytics.SendBannerRevenueEvent(ad);
            analytics.RegisterAdsInteraction("Banner", static_cast<float>(ad.Revenue), true);
        }),
        interstitial.Displayed.Subscribe([this, &analytics](const AdInfo&) {
            StartInterstitialDelayTimer(_delayToNextInterstitialSec);
            analytics.RegisterAdsInteraction("Interstitial", 0, false); // what it brings is added when it is paid
            OnInterstitialDisplayed();
        }),
        interstitial.RevenuePaid.Subscribe([&analytics](const AdInfo& ad) {
            analytics.SendInterstitialRevenueEvent(ad);
            analytics.RegisterAdsInteraction("Interstitial", static_cast<float>(ad.Revenue), true);
        }),
        rewarded.Displayed.Subscribe([&analytics](const AdInfo&) { analytics.RegisterRewardedAdInteraction(); }),
        rewarded.RewardReceived.Subscribe([this, &analytics](const AdInfo&) {
            analytics.RegisterRewardedAdReceiveReward();
            // An earned reward starts the same wait as an interstitial, so that none follows right
            // after it.
            StartInterstitialDelayTimer(_delayToNextInterstitialSec);
            // Must be set before the ad is hidden: the `Hidden` handler reads and clears it, and
            // signals a cancellation when it is not set.
            _rewardAdSuccess = true;
        }),
        rewarded.Hidden.Subscribe([this](const AdInfo&) {
            (std::exchange(_rewardAdSuccess, false) ? OnRewardedAdSuccessful : OnRewardedAdCanceled)();
        }),
        rewarded.DisplayFailed.Subscribe([this] { OnRewardedAdFailedToDisplay(); }),
        rewarded.RevenuePaid.Subscribe([&analytics](const AdInfo& ad) {
            analytics.SendRewardRevenueEvent(ad);
            analytics.RegisterRewardedAdRevenue(static_cast<float>(ad.Revenue));
        }),
    };
}

void AdsProvider::ShowBanner() { engine::Single<engine::AdsSdk>().SetBannerShown(true); }
void AdsProvider::HideBanner() { engine::Single<engine::AdsSdk>().SetBannerShown(false); }

void AdsProvider::TryShowInterstitial() {
    // Both waits must be over, so the later end decides: with ends at 100 and 250, nothing is
    // shown until after 250.
    if (RealNow() > std::max(_timerEnd, _graceEnd)) _interstitial.TryShow();
}

// Replaces a running wait, even by a shorter one. `_graceEnd` is left alone, so the wait of a new
// life still holds.
void AdsProvider::StartInterstitialDelayTimer(float seconds) {
    _timerStart = RealNow();
    _timerEnd = _timerStart + seconds;
}

void AdsProvider::StartInterstitialDelayTimerForNewLife() { _graceEnd = RealNow() + _delayToFirstInterstitialSec; }

void AdsProvider::ChangeDelayBetweenInterstitialsSec(float seconds) {
    _delayToNextInterstitialSec = seconds;
    // A wait already over stays over. When the new delay is shorter than the time waited, the
    // difference is negative and 0 takes its place, which ends the wait now.
    if (RealNow() <= _timerEnd) StartInterstitialDelayTimer(std::max(0.f, seconds - float(RealNow() - _timerStart)));
}

bool AdsProvider::TryShowRewardedAd() {
    // Clears what an earlier ad may have left, so that its reward cannot count for this one.
    _rewardAdSuccess = false;
    return _rewarded.TryShow();
}
