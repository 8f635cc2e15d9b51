#pragma once

#include "engine/platform/AdsSdk.h"
#include "game/services/ads/placeholders/AdsItems.h"

/// A network whose advertisements are our own posters. It asks once whether it may; after a "no" it is the one that has
/// none.
class PlaceholderAds : public engine::AdsSdk {
public:
    /// The preference with the player's answer: 1 or 0.
    static constexpr const char* ConsentKey = "AdsConsent";
    PlaceholderAds(bool posters, bool videos) : _wantsPosters(posters), _wantsVideos(videos) {}

    void Start(const std::string& key) override;
    void ShowConsentDialog() override;
    bool IsReady(engine::AdKind kind) const override;
    void Show(engine::AdKind kind) override;
    bool HasVideos() const override { return _videos; }
    void SetBannerShown(bool shown) override;
    std::optional<float> BannerHeight() const override { return _banner.IsDisplayed() ? 50 : 0; }

private:
    void FollowConsent();
    engine::AdInfo InfoOf(engine::AdKind kind);

    const bool _wantsPosters, _wantsVideos;
    bool _posters = false, _videos = false, _videoRuns = false;
    DummyBannerController _banner;
    DummyEnteracteController _interstitial;
    DummyRewardAdController _rewarded;
    std::vector<engine::Subscription> _events;
};
