/*
 * Checks when ads are loaded, shown and paid for, first with a scripted network and then with the
 * placeholder posters in a running game. In the scripted part the test plays the network: it
 * raises the callbacks of an ad unit, moves the clock of the loop and reads the counters. The
 * order of consent, service check and reporting is tested with a service that answers when told
 * to. The posters are worked through the buttons a player would press.
 */
#include "game/services/ads/AdsProvider.h"

#include "engine/Json.h"
#include "engine/platform/Reporting.h"
#include "engine/time/Loop.h"
#include "game/app/loading/ServiceOperations.h"
#include "game/core/AnalyticsManager.h"
#include "game/model/parameters/ParameterBoost.h"
#include "game/services/ads/AdsConditions.h"
#include "game/services/ads/AdsUtils.h"
#include "game/services/analytics/AttributionListener.h"
#include "support/KeepOn.h"
#include "support/Services.h"
#include "support/samples/SampleLife.h"

#include <gtest/gtest.h>

using engine::AdKind;
using engine::Single;

namespace {

// Reports an ad as displayed at once and leaves its end to the test, which raises Hidden,
// DisplayFailed or RewardReceived itself. Loads counts rewarded videos alone, while Shows counts
// both kinds together.
struct ScriptedAds : engine::AdsSdk {
    bool NeedsConsent = false, Asked = false;
    int Loads = 0, Shows = 0;
    void Start(const std::string&) override { Initialized(NeedsConsent); }
    void ShowConsentDialog() override { Asked = true; }
    void Load(AdKind kind) override { Loads += kind == AdKind::Rewarded; }
    bool IsReady(AdKind) const override { return true; }
    void Show(AdKind kind) override {
        ++Shows;
        Of(kind).Displayed({});
    }
    std::optional<float> BannerHeight() const override { return {}; }
};

struct ScriptedNetwork : testing::Test {
    engine::Runtime Fresh;
    // The members depend on their order: the runtime must exist before the network is put into it,
    // and Video refers into that network. All this precedes the first use of
    // AdsProvider::Instance() in a test.
    ScriptedAds& Sdk = static_cast<ScriptedAds&>(Fresh.Provide<engine::AdsSdk>(std::make_shared<ScriptedAds>()));
    engine::AdsSdk::Unit& Video = Sdk.Of(AdKind::Rewarded);
    ScriptedNetwork() { Single<engine::Log>().ToConsole = false; }
    static void Pass(double seconds) { Single<engine::Loop>().Pass(seconds, 0.25); }
    bool ShowsInterstitialAfter(double seconds) {
        Pass(seconds);
        // The time passes before the count is taken, so just what TryShowInterstitial does makes
        // the difference.
        const int before = Sdk.Shows;
        AdsProvider::Instance().TryShowInterstitial();
        return Sdk.Shows > before;
    }
};

TEST_F(ScriptedNetwork, FailedLoadsWaitEverLonger) {
    AdsProvider::Instance();
    // The waits double up to 64 and stay there. A 0 stands for a successful load, after which the
    // next failure waits 2 again.
    for (int wait : {2, 4, 8, 16, 32, 64, 64, 0, 2}) {
        if (wait == 0) {
            Video.Loaded({});
            continue;
        }
        Sdk.Loads = 0;
        Video.LoadFailed();
        // Looks half a second before and half a second after the expected moment: for a wait of 8,
        // nothing at 7.5 and one load at 8.5.
        Pass(wait - 0.5);
        EXPECT_EQ(Sdk.Loads, 0) << wait;
        Pass(1);
        EXPECT_EQ(Sdk.Loads, 1) << wait;
    }
}

TEST_F(ScriptedNetwork, InterstitialsKeepTheirDistance) {
    AdsProvider& ads = AdsProvider::Instance();
    ads.ChangeDelayBetweenInterstitialsSec(120);
    EXPECT_FALSE(ShowsInterstitialAfter(599)) << "the first run has ten quiet minutes, whatever the delay";
    EXPECT_TRUE(ShowsInterstitialAfter(2));
    EXPECT_FALSE(ShowsInterstitialAfter(10));
    // The new delay also holds for the wait that is running. 10 + 19 = 29 seconds are too few, and
    // 2 more make 31.
    ads.ChangeDelayBetweenInterstitialsSec(30);
    EXPECT_FALSE(ShowsInterstitialAfter(19));
    EXPECT_TRUE(ShowsInterstitialAfter(2));
    Pass(29);
    // The last interstitial is 29 seconds old here. After 29 more it is 58, but the video
    // restarted the count, so the next one has to wait until 31 seconds after the video.
    Video.RewardReceived({});
    EXPECT_FALSE(ShowsInterstitialAfter(29)) << "a video that was watched counts too";
    EXPECT_TRUE(ShowsInterstitialAfter(2));
}

TEST_F(ScriptedNetwork, TheSecondRunHasTheShorterGrace) {
    Single<engine::Preferences>().Set("is_first_launch", 1);
    // Brings the provider up at time 0, since the helper lets the time pass before it asks for it.
    // The grace then ends between 299 and 301 seconds.
    EXPECT_FALSE(ShowsInterstitialAfter(0));
    EXPECT_FALSE(ShowsInterstitialAfter(299));
    EXPECT_TRUE(ShowsInterstitialAfter(2));
}

TEST_F(ScriptedNetwork, EveryVideoEndsOnceAndTheNextIsLoaded) {
    AdsProvider& ads = AdsProvider::Instance();
    std::string end;
    // The subscriptions are held for the whole test. Each handler appends its word, so two endings
    // for one video would read "paidclosed" and fail.
    const engine::Subscription ends[] = {ads.OnRewardedAdSuccessful.Subscribe([&] { end += "paid"; }),
                                         ads.OnRewardedAdCanceled.Subscribe([&] { end += "closed"; }),
                                         ads.OnRewardedAdFailedToDisplay.Subscribe([&] { end += "failed"; })};
    for (std::string way : {"paid", "closed", "failed", "paid"}) {
        end.clear();
        Sdk.Loads = 0;
        ASSERT_TRUE(ads.TryShowRewardedAd());
        if (way == "paid") Video.RewardReceived({});
        EXPECT_EQ(end, "") << "it is decided when it closes";
        // A paid video gets both RewardReceived and Hidden, and the second of them settles the
        // end.
        way == "failed" ? Video.DisplayFailed() : Video.Hidden({});
        EXPECT_EQ(end, way);
        EXPECT_EQ(Sdk.Loads, 1);
    }
    Video.RevenuePaid({.Revenue = 0.5});
    const auto record = json::Read<AnalyticsSaveData>(AnalyticsManager::Instance().StateToString());
    // Four videos were displayed, including the one that failed afterwards, two were paid, and the
    // revenue is 0.5.
    EXPECT_TRUE(json::Equal(record.RewardedAdRevenueData, {4, 2, 0.5f}));
}

TEST_F(ScriptedNetwork, ConditionsAndTheDefaultBanner) {
    auto timer = std::make_shared<TimerCondition>();
    AdsCondition both({timer, std::make_shared<CountAdsCondition>(2)});
    timer->StartTimer(std::chrono::seconds(3));
    // Must not shorten the 3 seconds that are already running, or there would be a yes in second
    // 2. The counting condition agrees every second time, which gives seconds 4 and 6.
    timer->StartTimer(std::chrono::seconds(1));
    std::string answers;
    for (int second = 0; second < 6; ++second) {
        Single<engine::Loop>().Advance(1);
        timer->UpdateTimer();
        answers += both.CheckCondition() ? 'y' : '-';
    }
    EXPECT_EQ(answers, "---y-y");
    EXPECT_TRUE(AdsCondition({}).CheckCondition());
    EXPECT_FLOAT_EQ(AdsUtils::GetBannerHeight(1920, 320), 100);
}

TEST_F(ScriptedNetwork, NothingIsReportedBeforeConsentAndTheCheck) {
    // Keeps the callback of the check, so the test decides when the service is ready.
    struct Slow : engine::AnalyticsService {
        std::function<void(const std::string&)> Answer;
        std::vector<std::string> Events;
        void CheckDependencies(std::function<void(const std::string&)> answer) override { Answer = answer; }
        void LogEvent(const std::string& event, const engine::Analytics::Parameters&) override {
            Events.push_back(event);
        }
    };
    auto& service = static_cast<Slow&>(Fresh.Provide<engine::AnalyticsService>(std::make_shared<Slow>()));
    Sdk.NeedsConsent = true;
    SdkInitializationOperation start;
    start.Begin();
    // This event comes before consent and is dropped, while "Late", sent after consent but before
    // the check is answered, still arrives.
    AnalyticsManager::Instance().SendCustomEvent("Early");
    Pass(1);
    EXPECT_TRUE(Sdk.Asked);
    // The check of the service has not even been asked for while the consent dialog is open.
    EXPECT_FALSE(service.Answer);
    Sdk.ConsentDismissed();
    AnalyticsManager::Instance().SendCustomEvent("Late");
    Pass(1);
    EXPECT_FALSE(start.IsDone());
    EXPECT_FALSE(AttributionListener::Instance().MediaSource());
    service.Answer("");
    Pass(1);
    EXPECT_TRUE(start.IsDone());
    EXPECT_EQ(AttributionListener::Instance().MediaSourceType(), "Organic");
    EXPECT_EQ(service.Events, std::vector<std::string>{"Late"});

    SdkInitializationOperation again;
    again.Begin();
    EXPECT_TRUE(again.IsDone()) << "once a run";
}

TEST(Attribution, OnlyAPaidInstallHasASource) {
    // Each row holds the answer, the expected source and the expected type. "none" stands for a
    // type that was not set, which is how an unreadable answer ends.
    const char* cases[][3] = {{R"({"af_status":"Non-organic","media_source":"x"})", "x", "Non-organic"},
                              {R"({"af_status":"Non-organic","media_source":""})", "organic", "Non-organic"},
                              {R"({"af_status":"Organic","media_source":"x"})", "organic", "Organic"},
                              {"nonsense", "organic", "none"}};
    for (const auto& [answer, source, type] : cases) {
        engine::Runtime fresh;
        Single<engine::Log>().ToConsole = false;
        SettingsProvider::Get<PlatformSettings>().AttributionAnswer = answer;
        SdkInitializationOperation start;
        start.Begin();
        EXPECT_TRUE(start.IsDone()) << "without consent nothing waits";
        Single<engine::Loop>().Advance();
        EXPECT_EQ(AttributionListener::Instance().MediaSource(), source);
        EXPECT_EQ(AttributionListener::Instance().MediaSourceType().value_or("none"), type);
    }
}

template<class Poster> bool IsUp() {
    auto* poster = Single<ui::Stage>().FindOf<Poster>();
    return poster && poster->Active;
}

TEST(PlaceholderAds, AreAskedForOnceAndANoHolds) {
    std::shared_ptr<engine::MemoryDisk> disk;
    // The second round gets the disk of the first, so the refusal must have been stored. The
    // button is tried in every input phase, so asked counts how often the question appeared.
    for (int expected : {1, 0}) {
        int asked = 0;
        HeadlessGame game(1, disk, [&] {
            SettingsProvider::Get<PlatformSettings>().Ads = true;
            KeepOn(Single<engine::Loop>().Each(engine::Phase::Input, [&] { asked += HeadlessGame::Press("refuse"); }));
        });
        EXPECT_EQ(asked, expected);
        EXPECT_FALSE(IsUp<DummyBanner>());
        EXPECT_TRUE(AdsProvider::Instance().IsRewardedAdReady()) << "rewards are still to be had";
        disk = game.Disk();
    }
}

TEST(PlaceholderAds, AVideoClosedEarlyGivesNothingAndSaysSo) {
    SampleLife game(1, {}, &TurnAdsOn);
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    game.NewLife();
    game.Live(1);
    const auto me = Vitora::Model::Instance().GetCharacter();
    Parameter& smarts = *me->Parameters->Get(ParameterType::Smarts);
    for (bool watched : {false, true}) {
        // Set back in each round, so a value above 10 can come just from the video of that round.
        smarts.Set(10);
        EventSystem::Send(Messages::ParameterBooster_OnClick(ParameterType::Smarts, me->Id));
        game.Pass(1);
        ASSERT_TRUE(IsUp<DummyRewardInterstitial>());
        // The toggle on the poster decides whether the video counts as watched to its end.
        Single<ui::Stage>().Lasting().Find<ui::Toggle>("success")->On = watched;
        EXPECT_TRUE(game.Press("closeAd"));
        game.Pass(2);
        EXPECT_EQ(smarts.Value() > 10, watched);
        const std::string words = game.WordsOf(Single<ui::Stage>().Root());
        EXPECT_EQ(words.find("The video stopped before its end") == words.npos, watched);
        game.Answer();
    }
}

TEST(PlaceholderAds, ComeBetweenScreensAndSpareTheLastPage) {
    SampleLife game(1, {}, &TurnAdsOn);
    SettingsProvider::Get<CommonSettings>().DisableStories = true;
    game.NewLife();
    game.Live(1);
    EXPECT_TRUE(IsUp<DummyBanner>());
    // Gives the number of the screen change that brought a poster, or 0 if 30 changes brought
    // none. The 30 changes take 18 seconds, and the limit must stay above the 25 expected below.
    auto stepsToAPoster = [&] {
        for (int step = 1; step <= 30; ++step) {
            EXPECT_TRUE(game.Press("back") || game.Press("menu"));
            Single<engine::Loop>().Pass(0.6, 0.1);
            if (game.Press("closeAd")) return step;
        }
        return 0;
    };
    EXPECT_EQ(stepsToAPoster(), 0) << "not before its time";
    Single<engine::Loop>().Advance(601);
    EXPECT_EQ(stepsToAPoster(), 1);
    Single<engine::Loop>().Advance(181);
    // More than 180 seconds have passed, yet the poster does not come with the first change as it
    // did before.
    EXPECT_EQ(stepsToAPoster(), 25);

    Death::Kill(Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(), DeathType::Old);
    game.Pass(1);
    game.Press("OK");
    game.Pass(2);
    EXPECT_FALSE(IsUp<DummyBanner>());
    EXPECT_TRUE(game.Press(CommonText("new_character")));
    game.Pass(1);
    EXPECT_TRUE(IsUp<DummyBanner>());
    EXPECT_EQ(game.Faults(), std::vector<std::string>());
}

} // namespace
