#pragma once

#include "engine/Signal.h"
#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"

// Posters from the game's own town, where others would show an advertisement. They stand above every scene.

inline const LocalizedText AdsTexts{"services/Ads"};

/// One unit of advertising.
class IAdsItem {
public:
    virtual ~IAdsItem() = default;
    virtual void Initialize() = 0;
    virtual void DisplayAd() = 0;
    virtual void DismissAd() = 0;
    engine::Signal<> OnDisplayed, OnDismissed, OnVideoLoaded;
};

class IRewardAdItem : public IAdsItem {
public:
    /// After it was dismissed: whether it was watched to its end.
    engine::Signal<bool> OnRewardEarned;
};

/// Shows the next poster each time it comes.
class DummyPoster : public ui::View, public IAdsItem {
public:
    void Initialize() override { Active = false; }
    void DisplayAd() override;
    void DismissAd() override;

private:
    ui::Text _mark{this, "mark"}, _slogan{this, "slogan"}, _sky{this, "sky"};
    std::size_t _shown = 0;
};

/// The window makes every scene shorter by its height.
class DummyBanner : public DummyPoster {};

class DummyInterstitial : public DummyPoster {
public:
    void Initialize() override;
    void DisplayAd() override;

private:
    ui::Button _buttonClose{this, "closeAd"};
};

/// Lets a tester choose how the video ends, and how late that is told.
class DummyRewardInterstitial : public DummyInterstitial {
public:
    void Initialize() override;
    void DisplayAd() override;
    void DismissAd() override;
    engine::Signal<bool> OnRewardEarned;

private:
    ui::Toggle _toggleSuccess{this, "success"};
    ui::Slider _delaySuccess{this, "delay"};
    ui::Text _textStatus{this, "status"}, _textDelayValue{this, "delayValue"};
};

/// Puts a poster on the stage and speaks for it.
template<class Poster, class Interface = IAdsItem> class DummyController : public Interface {
public:
    void Initialize() override;
    void DisplayAd() override {
        if (_item) _item->DisplayAd();
    }
    void DismissAd() override {
        if (_item) _item->DismissAd();
    }
    bool IsDisplayed() const { return _item && _item->Active; }

protected:
    ui::Ref<Poster> _item;
    std::vector<engine::Subscription> _events;
};

using DummyBannerController = DummyController<DummyBanner>;
using DummyEnteracteController = DummyController<DummyInterstitial>;

/// Keeps a few videos in stock; another one comes every five seconds.
class DummyRewardAdController : public DummyController<DummyRewardInterstitial, IRewardAdItem> {
public:
    static constexpr int MaxCount = 5;
    ~DummyRewardAdController() override { _timer.Kill(); }
    void Initialize() override;
    int Count() const { return _rewardVideoCount; }

private:
    void LoadVideo(double seconds);
    int _rewardVideoCount = 0;
    bool _loading = false;
    engine::Motion _timer;
};
