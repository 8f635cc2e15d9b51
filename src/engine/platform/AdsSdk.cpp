/*
 * Plays a rewarded video as a mere pause: the unit hears Displayed within the call, and
 * RewardReceived and then Hidden when the pause ends.
 */
#include "engine/platform/AdsSdk.h"

#include "engine/Log.h"

namespace engine {

void AdsSdk::Show(AdKind kind) {
    if (kind != AdKind::Rewarded) return;
    Unit& unit = Of(kind);
    const AdInfo video{Mediation, unit.Id, "Rewarded"};
    _video = Motion();
    // While this runs, IsReady answers false, so no second video is offered meanwhile.
    _video.Pause(1).RealTime().OnDone([&unit, video] {
        unit.RewardReceived(video);
        unit.Hidden(video);
    });
    _video.Start();
    unit.Displayed(video);
}

void AdsSdk::ShowMediationDebugger() {
    auto state = [this](AdKind kind) { return std::string(IsReady(kind) ? "ready" : "not loaded"); };
    LogInfo("Ads: banner " + state(AdKind::Banner) + ", interstitial " + state(AdKind::Interstitial) +
            ", rewarded video " + state(AdKind::Rewarded));
}

} // namespace engine
