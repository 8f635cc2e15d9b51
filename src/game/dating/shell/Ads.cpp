/*
 * Sets the pause between interstitials from the dating value in the server's config, then asks the
 * provider for one on each run in which a request component exists.
 */
#include "engine/ecs/Catalog.h"
#include "game/dating/model/Components.h"
#include "game/services/ServerConfig.h"
#include "game/services/ads/AdsProvider.h"

namespace DatingSim {
namespace {

class AdsSystem : public ecs::System {
    ecs::Filter<ecs::Inc<AdsShowInterstitialComponent>> _filter{this};

public:
    void Init() override {
        AdsProvider::Instance().ChangeDelayBetweenInterstitialsSec(
            ServerConfig::Instance().Data.AdsSettings.DelayToNextInterstitialSec.Dating);
    }
    void Run() override {
        // Several requests in one run make one call.
        if (!_filter.Empty()) AdsProvider::Instance().TryShowInterstitial();
    }
};
REGISTER_SYSTEM_AS(AdsSystem, "DatingSim.AdsSystem");

} // namespace
} // namespace DatingSim
