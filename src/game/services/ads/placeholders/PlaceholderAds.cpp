/*
 * Serves ads from controllers inside the game and makes them depend on a consent answer kept in
 * the preferences. Start finds a stored answer, or the dialog stores a new one, and both paths
 * lead to FollowConsent, which turns on _posters and _videos, initializes the controllers and
 * subscribes to them. From then on the controllers' signals are passed on as AdsSdk signals of the
 * matching kind. Without a stored 1 both flags stay false, so banners and interstitials are not
 * ready and rewarded requests go to the base class.
 */
#include "game/services/ads/placeholders/PlaceholderAds.h"

#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"

using engine::AdKind;

namespace {

class AdsConsentView : public ui::View {
public:
    explicit AdsConsentView(std::function<void(bool)> answered) {
        Covers = true;
        _header = LocalizationProvider::GetRandom(AdsTexts, "consent/title");
        _content = LocalizationProvider::GetRandom(AdsTexts, "consent/description");
        // The button's name completes the text key: "allow" reads "consent/allow", "refuse" reads
        // "consent/refuse".
        for (ui::Button* button : {&_allow, &_refuse}) {
            button->Text = LocalizationProvider::GetRandom(AdsTexts, "consent/" + button->Name());
            button->OnClick = [this, answered, button] {
                Destroy();
                answered(button == &_allow);
            };
        }
    }

private:
    ui::Text _header{this, "header"}, _content{this, "content"};
    ui::Button _allow{this, "allow"}, _refuse{this, "refuse"};
};

} // namespace

void PlaceholderAds::Start(const std::string&) {
    const bool asked = engine::Single<engine::Preferences>().Has(ConsentKey);
    if (asked) FollowConsent();
    // True just when no answer is stored; a stored 0 counts as an answer and gives false.
    Initialized(!asked);
}

void PlaceholderAds::ShowConsentDialog() {
    engine::Single<ui::Stage>().Lasting().Add<AdsConsentView>([this](bool allowed) {
        // Must be stored first, because FollowConsent takes no argument and reads the answer back
        // from the preferences.
        engine::Single<engine::Preferences>().Set(ConsentKey, allowed ? 1 : 0);
        FollowConsent();
        ConsentDismissed();
    });
}

void PlaceholderAds::FollowConsent() {
    if (engine::Single<engine::Preferences>().GetInt(ConsentKey) != 1) return;
    _posters = _wantsPosters;
    _videos = _wantsVideos;
    if (_posters) {
        _banner.Initialize();
        _interstitial.Initialize();
    }
    if (_videos) _rewarded.Initialize();

    auto displayed = [this](AdKind kind) {
        return [this, kind] {
            Of(kind).Displayed(InfoOf(kind));
            Of(kind).RevenuePaid(InfoOf(kind));
        };
    };
    _events = {
        _banner.OnDisplayed.Subscribe(displayed(AdKind::Banner)),
        _interstitial.OnDisplayed.Subscribe(displayed(AdKind::Interstitial)),
        _interstitial.OnDismissed.Subscribe([this] { Of(AdKind::Interstitial).Hidden(InfoOf(AdKind::Interstitial)); }),
        _rewarded.OnVideoLoaded.Subscribe([this] { Of(AdKind::Rewarded).Loaded(InfoOf(AdKind::Rewarded)); }),
        _rewarded.OnDisplayed.Subscribe(displayed(AdKind::Rewarded)),
        _rewarded.OnRewardEarned.Subscribe([this](bool earned) {
            // Cleared before the signals go out, so a listener that asks IsReady from inside them
            // no longer finds a video running.
            _videoRuns = false;
            if (earned) Of(AdKind::Rewarded).RewardReceived(InfoOf(AdKind::Rewarded));
            Of(AdKind::Rewarded).Hidden(InfoOf(AdKind::Rewarded));
        })};
}

engine::AdInfo PlaceholderAds::InfoOf(AdKind kind) {
    static constexpr const char* Formats[] = {"Banner", "Interstitial", "Rewarded"};
    // The kind's number is the index, so Formats must keep the order of AdKind.
    return {"Placeholder", Of(kind).Id, Formats[static_cast<int>(kind)]};
}

bool PlaceholderAds::IsReady(AdKind kind) const {
    if (kind != AdKind::Rewarded) return _posters && (kind == AdKind::Banner || !_interstitial.IsDisplayed());
    return _videos ? !_videoRuns && _rewarded.Count() > 0 : AdsSdk::IsReady(kind);
}

void PlaceholderAds::Show(AdKind kind) {
    if (kind == AdKind::Interstitial) return _interstitial.DisplayAd();
    if (!_videos) return AdsSdk::Show(kind);
    // Blocks IsReady for rewarded videos until OnRewardEarned arrives, whether or not the reward
    // was earned.
    _videoRuns = true;
    _rewarded.DisplayAd();
}

void PlaceholderAds::SetBannerShown(bool shown) { shown ? _banner.DisplayAd() : _banner.DismissAd(); }
