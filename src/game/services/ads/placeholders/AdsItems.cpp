/*
 * A controller puts its poster on the stage, hands display and dismiss calls to it, and repeats
 * its signals as its own. For reward videos the poster adds a result, sent after it is dismissed,
 * and the controller a stock that a timer refills. Initialize must come first, since it makes the
 * poster.
 */
#include "game/services/ads/placeholders/AdsItems.h"

#include "engine/ui/Stage.h"

#include <cstdio>

void DummyPoster::DisplayAd() {
    if (Active) return;
    static constexpr const char* Skies[] = {"Child", "Old", "Baby", "Death"};
    const auto& slogans = LocalizationProvider::GetAll(AdsTexts, "poster");
    _mark = LocalizationProvider::GetRandom(AdsTexts, "placeholder");
    // Slogan and sky run off one counter but wrap on their own: the fifth poster has the first sky
    // again. The list of slogans must not be empty, or the remainder would divide by zero.
    _slogan = slogans[_shown % slogans.size()];
    _sky = Skies[_shown++ % std::size(Skies)];
    Active = true;
    OnDisplayed();
}

void DummyPoster::DismissAd() {
    if (!Active) return;
    // Cleared before the signal, so that a listener finds the poster gone and may show it again.
    Active = false;
    OnDismissed();
}

void DummyInterstitial::Initialize() {
    DummyPoster::Initialize();
    Covers = true;
    _buttonClose.OnClick = [this] { DismissAd(); };
}

void DummyInterstitial::DisplayAd() {
    _buttonClose.Text = LocalizationProvider::GetRandom(AdsTexts, "close");
    Parent()->Move(*this, static_cast<int>(Parent()->Children().size()) - 1);
    DummyPoster::DisplayAd();
}

void DummyRewardInterstitial::Initialize() {
    DummyInterstitial::Initialize();
    _toggleSuccess.OnChange = [this](bool on) {
        _textStatus = on ? "True" : "False";
        _textStatus.Color = on ? "leaf" : "coral";
    };
    _toggleSuccess.On = true;
    // Called by hand so that text and colour fit the starting position.
    _toggleSuccess.OnChange(true);
    _delaySuccess.Max = 5;
    _delaySuccess.OnChange = [this](float seconds) {
        char text[16];
        // Rounds to tenths before splitting, so 1.96 becomes 20 and reads 2.0.
        std::snprintf(text, sizeof text, "%d.%d", int(seconds * 10 + 0.5f) / 10, int(seconds * 10 + 0.5f) % 10);
        _textDelayValue = text;
    };
    _delaySuccess.OnChange(0);
}

void DummyRewardInterstitial::DisplayAd() {
    _toggleSuccess.Text = LocalizationProvider::GetRandom(AdsTexts, "video/success");
    _delaySuccess.Label = LocalizationProvider::GetRandom(AdsTexts, "video/delay");
    DummyInterstitial::DisplayAd();
}

void DummyRewardInterstitial::DismissAd() {
    // The base checks this too, but without it here a second close would report a second result.
    if (!Active) return;
    DummyInterstitial::DismissAd();
    auto report = [this] { OnRewardEarned(_toggleSuccess.On); };
    if (*_delaySuccess.Value <= 0) return report();
    Keep(engine::Motion().Pause(*_delaySuccess.Value).RealTime().OnDone(report)).Start();
}

template<class Poster, class Interface> void DummyController<Poster, Interface>::Initialize() {
    _item = engine::Single<ui::Stage>().Lasting().Add<Poster>();
    _item->Initialize();
    _events = {_item->OnDisplayed.Subscribe([this] { this->OnDisplayed(); }),
               _item->OnDismissed.Subscribe([this] { this->OnDismissed(); })};
}
template class DummyController<DummyBanner>;
template class DummyController<DummyInterstitial>;
template class DummyController<DummyRewardInterstitial, IRewardAdItem>;

void DummyRewardAdController::Initialize() {
    DummyController::Initialize();
    _events.push_back(_item->OnRewardEarned.Subscribe([this](bool earned) { OnRewardEarned(earned); }));
    _events.push_back(OnDisplayed.Subscribe([this] {
        --_rewardVideoCount;
        LoadVideo(5);
    }));
    LoadVideo(0.1);
}

void DummyRewardAdController::LoadVideo(double seconds) {
    // Fullness is tested first, so that `_loading` is not set without a timer to clear it.
    if (_rewardVideoCount >= MaxCount || std::exchange(_loading, true)) return;
    _timer = engine::Motion();
    _timer.Pause(seconds).RealTime().OnDone([this] {
        // Must be cleared before LoadVideo is called below, which would otherwise return at once.
        // With nothing displayed, videos arrive at about 0.1, 5.1, 10.1, 15.1 and 20.1 seconds;
        // then the stock of 5 is full and loading rests until one is displayed.
        _loading = false;
        OnVideoLoaded();
        ++_rewardVideoCount;
        LoadVideo(5);
    });
    _timer.Start();
}
