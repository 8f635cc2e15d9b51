#pragma once

#include "engine/Signal.h"
#include "engine/time/Motion.h"

#include <array>
#include <optional>
#include <string>

namespace engine {

enum class AdKind { Banner, Interstitial, Rewarded };

struct AdInfo {
    std::string Network, UnitId, Format;
    double Revenue = 0; ///< dollars
};

/// A network of advertisements. This one has none: a video that brings a reward is always at hand, takes a breath and
/// is a success; banner and interstitial never load, and nobody is asked for consent.
class AdsSdk {
public:
    static constexpr const char* Mediation = "Local";
    virtual ~AdsSdk() = default;

    struct Unit {
        std::string Id;
        Signal<const AdInfo&> Loaded, Displayed, Hidden, RevenuePaid, RewardReceived;
        Signal<> LoadFailed, DisplayFailed;
    };
    Unit& Of(AdKind kind) { return _units[static_cast<std::size_t>(kind)]; }

    /// Answers by `Initialized`, which tells whether the player has to be asked.
    virtual void Start(const std::string& /*key*/) { Initialized(false); }
    virtual void ShowConsentDialog() { ConsentDismissed(); }
    Signal<bool> Initialized;
    Signal<> ConsentDismissed;

    virtual void Load(AdKind) {}
    virtual bool IsReady(AdKind kind) const { return kind == AdKind::Rewarded && !_video.Running(); }
    /// How it ends is told later, never within this call.
    virtual void Show(AdKind kind);
    /// Whether there is anything to see before a reward.
    virtual bool HasVideos() const { return false; }

    virtual void SetBannerShown(bool) {}
    /// The room it takes now, in points; none when the network cannot tell.
    virtual std::optional<float> BannerHeight() const { return 0; }
    /// Tells testers how the units stand.
    virtual void ShowMediationDebugger();

private:
    std::array<Unit, 3> _units;
    Motion _video;
};

} // namespace engine
