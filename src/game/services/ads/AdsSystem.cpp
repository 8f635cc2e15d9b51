/*
 * Each run counts transitions, serves requests for reward videos, applies banner requests, and
 * last of all may ask for an interstitial. Two systems share the video entities: ViewAddSystem
 * turns a pair of callbacks into a request, AdsSystem copies them onto the video it claims, and
 * ViewAddSystem calls the fitting one once the video has an outcome. The provider's signals write
 * that outcome into the status of the claimed video.
 */
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "game/model/WorldEvents.h"
#include "game/services/RewardVideo.h"
#include "game/services/ServerConfig.h"
#include "game/services/ads/AdsProvider.h"
#include "game/services/ads/Banner.h"
#include "game/stories/StoryRequests.h"
#include "game/ui/navigation/NavigationEvents.h"

using namespace Components;

namespace {

/// Says when advertisements appear: the banner wherever nobody forbids it, an interstitial now and then between two
/// screens, and videos for rewards. An entity stands for each video that is at hand; a request claims it, and it tells
/// for one run how it ended.
class AdsSystem : public ecs::System {
    ecs::Filter<ecs::Inc<ShowRewardVideoRequest>> _requests{this};
    ecs::Filter<ecs::Inc<RewardVideo>, ecs::Exc<RewardVideoStatus>> _available{this};
    ecs::Filter<ecs::Inc<RewardVideo, RewardVideoStatus>> _claimed{this};
    ecs::Filter<ecs::Inc<NewWorldCreated>> _newWorldCreated{this};
    ecs::Filter<ecs::Inc<ForceChangeBannerState>> _bannerRequests{this};
    ecs::Filter<ecs::Inc<NavigationPointChanged>> _screenChanges{this};
    ecs::Filter<ecs::Inc<StoryFinishEvent>> _storyEnds{this};
    std::vector<engine::Subscription> _results;
    int _transitionsBetweenAds = 0, _transitionsBetweenAdsCounter = 0;

public:
    void Init() override {
        AdsProvider& provider = AdsProvider::Instance();
        // Makes a handler that writes one outcome into the claimed videos. A video that could not
        // be displayed and one closed too early both become Failed, so features cannot tell them
        // apart.
        auto end = [this](VideoShowSuccess success) {
            return [this, success] {
                for (ecs::Entity video : _claimed) video.At<RewardVideoStatus>().VideoSuccess = success;
            };
        };
        _results = {provider.OnRewardedAdSuccessful.Subscribe(end(VideoShowSuccess::Success)),
                    provider.OnRewardedAdFailedToDisplay.Subscribe(end(VideoShowSuccess::Failed)),
                    provider.OnRewardedAdCanceled.Subscribe(end(VideoShowSuccess::Failed)),
                    provider.OnInterstitialDisplayed.Subscribe([this] { _transitionsBetweenAdsCounter = 0; })};
        const AdsSettings& settings = ServerConfig::Instance().Data.AdsSettings;
        _transitionsBetweenAds = settings.TransitionsBetweenAds;
        provider.ChangeDelayBetweenInterstitialsSec(settings.DelayToNextInterstitialSec.Vitora);
        UpdateBannerState(false);
    }
    void Destroy() override {
        if (!AdsProvider::IsDestroyed()) AdsProvider::Instance().HideBanner();
    }

    void Run() override {
        const bool inTransition = !_screenChanges.Empty() || !_storyEnds.Empty();
        // Adds at most 1 a run, however many screens changed in it.
        _transitionsBetweenAdsCounter += inTransition;
        // Comes before the interstitial below, so that a new life's wait already holds in the run
        // that begins it.
        if (!_newWorldCreated.Empty()) AdsProvider::Instance().StartInterstitialDelayTimerForNewLife();
        ServeVideos();
        for (ecs::Entity request : _bannerRequests) {
            UpdateBannerState(request.At<ForceChangeBannerState>().NotVisible);
            request.Destroy();
        }
        // The counter goes back to 0 only when an interstitial is displayed. With a setting of 3,
        // the third transition asks for one; if the provider's wait is still running, the fourth
        // asks again. Nothing is asked for while a video is claimed.
        if (inTransition && _claimed.Empty() && _transitionsBetweenAdsCounter >= _transitionsBetweenAds)
            AdsProvider::Instance().TryShowInterstitial();
    }

private:
    static void UpdateBannerState(bool forceHide) {
        if (forceHide)
            AdsProvider::Instance().HideBanner();
        else
            AdsProvider::Instance().ShowBanner();
        EventSystem::Send<Messages::AdsBannerStateChanged>();
    }

    void ServeVideos() {
        if (_available.Empty() && AdsProvider::Instance().IsRewardedAdReady())
            Home().Post(RewardVideo{engine::Single<engine::Random>().Guid()});
        std::vector<ecs::Entity> refused;
        for (ecs::Entity request : _requests) {
            if (ecs::Entity video = _available.First()) {
                // The status takes the video out of `_available` and into `_claimed`, so the next
                // request in this loop cannot get the same one.
                video.Put(RewardVideoStatus{});
                // The request is destroyed below, so its callbacks must live on with the video.
                if (auto* callbacks = request.TryGet<RewardCallbackComponent>()) video.Put(*callbacks);
                // A refused show brings no signal, so the failure is noted here and written at the
                // end.
                if (!AdsProvider::Instance().TryShowRewardedAd()) refused.push_back(video);
            } else if (auto* callbacks = request.TryGet<RewardCallbackComponent>();
                       callbacks && callbacks->AddDismissCallback) {
                // No video is at hand, so the asker is told at once. A request without callbacks
                // just goes away.
                std::exchange(callbacks->AddDismissCallback, {})();
            }
            request.Destroy();
        }
        for (ecs::Entity video : _claimed)
            if (video.At<RewardVideoStatus>().VideoSuccess != VideoShowSuccess::None) video.Destroy();
        // Only now, so that whoever waits has a run in which to read it.
        for (ecs::Entity video : refused) video.At<RewardVideoStatus>().VideoSuccess = VideoShowSuccess::Failed;
    }
};
REGISTER_SYSTEM(AdsSystem);

/// The same for those who would rather be called: `Send(RewardCallbackComponent{reward, dismiss})`.
class ViewAddSystem : public ecs::System {
    ecs::Filter<ecs::Inc<RewardCallbackComponent>, ecs::Exc<RewardVideo>> _asked{this};
    ecs::Filter<ecs::Inc<RewardVideo, RewardVideoStatus, RewardCallbackComponent>> _shown{this};

public:
    void Run() override {
        // The entity with the callbacks itself becomes the request. Claimed videos can carry
        // callbacks too; leaving out RewardVideo in the filter keeps them from being asked for
        // again.
        for (ecs::Entity asked : _asked) asked.Put(ShowRewardVideoRequest{});
        for (ecs::Entity video : _shown) {
            VideoShowSuccess success = video.At<RewardVideoStatus>().VideoSuccess;
            if (success == VideoShowSuccess::None) continue;
            auto callbacks = video.At<RewardCallbackComponent>();
            // Taken off before the call, so that a video still there in the next run does not call
            // back twice. The copy keeps the function alive meanwhile.
            video.Remove<RewardCallbackComponent>();
            const auto& call =
                success == VideoShowSuccess::Success ? callbacks.AddRewardCallback : callbacks.AddDismissCallback;
            if (call) call();
        }
    }
};
REGISTER_SYSTEM(ViewAddSystem);

} // namespace
