/*
 * Matches requests for reward videos with the video entity at hand and passes on the result. A
 * caller with callbacks has its entity turned into a request by the second system; the first
 * claims a video by giving it a status, moves the callbacks over and starts the provider. The
 * provider's signals later write the result into that status, from which the second system picks
 * the callback to call.
 */
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "game/services/AdsProvider.h"
#include "game/services/RewardVideo.h"

using namespace Components;

namespace {

/// Lets features give rewards for videos. An entity stands for each video that is at hand; a request claims it, and it
/// tells for one run how it ended.
class AdsSystem : public ecs::System {
    ecs::Filter<ecs::Inc<ShowRewardVideoRequest>> _requests{this};
    ecs::Filter<ecs::Inc<RewardVideo>, ecs::Exc<RewardVideoStatus>> _available{this};
    ecs::Filter<ecs::Inc<RewardVideo, RewardVideoStatus>> _claimed{this};
    std::vector<engine::Subscription> _results;

public:
    void Init() override {
        AdsProvider& provider = AdsProvider::Instance();
        auto end = [this](VideoShowSuccess success) {
            return [this, success] {
                // Reaches the claimed videos only; one still at hand has no status and stays
                // available.
                for (ecs::Entity video : _claimed) video.At<RewardVideoStatus>().VideoSuccess = success;
            };
        };
        _results = {provider.OnRewardedAdSuccessful.Subscribe(end(VideoShowSuccess::Success)),
                    provider.OnRewardedAdFailedToDisplay.Subscribe(end(VideoShowSuccess::Failed)),
                    provider.OnRewardedAdCanceled.Subscribe(end(VideoShowSuccess::Failed))};
    }
    // The subscribed functions hold a pointer to this system, so they must not outlive it.
    void Destroy() override { _results.clear(); }

    void Run() override {
        // While a video plays the provider is not ready, so the next one is offered only after it
        // ends.
        if (_available.Empty() && AdsProvider::Instance().IsRewardedAdReady())
            Home().Post(RewardVideo{engine::Single<engine::Random>().Guid()});
        std::vector<ecs::Entity> refused;
        for (ecs::Entity request : _requests) {
            if (ecs::Entity video = _available.First()) {
                video.Put(RewardVideoStatus{});
                // The request is destroyed below, so the video needs its own copy to answer the
                // caller.
                if (auto* callbacks = request.TryGet<RewardCallbackComponent>()) video.Put(*callbacks);
                if (!AdsProvider::Instance().TryShowRewardedAd()) refused.push_back(video);
            } else if (auto* callbacks = request.TryGet<RewardCallbackComponent>();
                       callbacks && callbacks->AddDismissCallback) {
                // Taken out of the component before the call, so the running function does not
                // depend on what it does to the entity.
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
    // Without the exclusion, a claimed video that carries copied callbacks would itself be taken
    // for a new request.
    ecs::Filter<ecs::Inc<RewardCallbackComponent>, ecs::Exc<RewardVideo>> _asked{this};
    ecs::Filter<ecs::Inc<RewardVideo, RewardVideoStatus, RewardCallbackComponent>> _shown{this};

public:
    void Run() override {
        for (ecs::Entity asked : _asked) asked.Put(ShowRewardVideoRequest{});
        for (ecs::Entity video : _shown) {
            VideoShowSuccess success = video.At<RewardVideoStatus>().VideoSuccess;
            if (success == VideoShowSuccess::None) continue;
            // Copied and then removed before the call: the result is told once, and the callback
            // can no longer disturb the component it came from.
            auto callbacks = video.At<RewardCallbackComponent>();
            video.Remove<RewardCallbackComponent>();
            const auto& call =
                success == VideoShowSuccess::Success ? callbacks.AddRewardCallback : callbacks.AddDismissCallback;
            if (call) call();
        }
    }
};
REGISTER_SYSTEM(ViewAddSystem);

} // namespace
