/*
 * Takes an installation of the game from day to day and checks the calendar of gifts: when a day
 * opens, what collecting brings, and whether a server or the device tells the date. Calendar can
 * plan the gifts for the coming start and writes the state of all days as one string, which the
 * tests compare. They set a day or a server, start the game, collect and look at account and
 * belongings. The last test stands apart and spoils settings to see whether the content check
 * notices.
 */
#include "engine/platform/Device.h"
#include "engine/platform/Http.h"
#include "game/core/ContentCheck.h"
#include "game/dating/net/Servers.h"
#include "game/life/death/TimeMachine.h"
#include "game/meta/achievements/AchieveSettings.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/assets/Belongings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "support/Installation.h"
#include "support/LocalServer.h"

using namespace Components;

namespace {

struct Calendar : Installation {
    using Gift = DailyRewardType;

    /// A letter a day: collected, open, to come.
    static std::string Days() {
        std::string days;
        // The state is the index into the letters: 0 gives a dot, 1 an o, 2 an X. A new or
        // reordered state needs the letters changed too. The result is empty while no days are
        // known.
        for (const auto& day : DailyRewards::Days()) days += ".oX"[static_cast<int>(day.State)];
        return days;
    }
    // Changes nothing yet: it leaves a function that a start runs on the settings. The gifts are
    // captured by value because the argument is gone by then. A later Prepare replaces this one,
    // and days past the end of the list keep their own packs.
    void Offer(std::vector<Gift> gifts) {
        Prepare = [gifts] {
            auto& packs = SettingsProvider::Get<DailyRewardsSettings>()._rewardsByDayIdxInPeriod;
            for (std::size_t day = 0; day < gifts.size(); ++day) packs[day]._rewards = {gifts[day]};
        };
    }
    static std::size_t Things() { return Belongings::Of(*Model().World(), Me()->Id).size(); }
};

// Walks through a full round of seven days and into the next, with one row for each start. State
// carries over from row to row, so their order matters.
TEST_F(Calendar, OneDayOpensForEachDayOnWhichTheGameIsStarted) {
    using enum DailyRewardType;
    Offer({ABitOfCash, Jewelry, ABitOfCash, ABitOfCash, Vehicle, RealEstate, AnyJobFor1Life});
    Start();
    EXPECT_EQ(Days(), "o......");
    // A day opens before there is a character, and waits to be collected.
    Start(1);
    EXPECT_EQ(Days(), "oo.....") << "also without a life";
    NewLife();
    struct Row {
        int Day;
        // The days as the start finds them, and as they are once the row is done.
        const char *Found, *Left;
        float Money;
        std::size_t Things;
    };
    // Each bit of cash is 50000. On day 4 the third and fourth gifts are taken together, so 50000
    // becomes 150000. Jewelry, vehicle and real estate make one, two and three things; the job on
    // the seventh day changes neither number. Day 8 begins a new round.
    for (const Row& row : std::vector<Row>{{1, "oo.....", "XX.....", 50000, 1},
                                           {1, "XX.....", "XX.....", 50000, 1},
                                           {3, "XXo....", "XXo....", 50000, 1},  // a day was missed, and nothing taken
                                           {-4, "XXo....", "XXo....", 50000, 1}, // the clock was set back
                                           {4, "XXoo...", "XXXX...", 150000, 1},
                                           {5, "XXXXo..", "XXXXX..", 150000, 2},
                                           {6, "XXXXXo.", "XXXXXX.", 150000, 3},
                                           {7, "XXXXXXo", "XXXXXXX", 150000, 3},
                                           {7, "XXXXXXX", "XXXXXXX", 150000, 3},
                                           {8, "o......", "X......", 200000, 3}}) {
        SCOPED_TRACE(row.Day);
        Start(row.Day);
        EXPECT_EQ(Days(), row.Found);
        EXPECT_EQ(Game->FindButton("gift") != nullptr, Days().find('o') != std::string::npos);
        // Where both strings are equal nothing is collected, which leaves the gift of day 3 open
        // for the next row.
        if (Days() != row.Left) Collect();
        EXPECT_EQ(Days(), row.Left);
        EXPECT_EQ(Account().Value(), row.Money);
        EXPECT_EQ(Things(), row.Things);
        EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    }
}

TEST_F(Calendar, NothingIsGivenTwiceOrToTheDead) {
    Start();
    // There is no character yet, so the request must leave the day open.
    Model().Send(CollectDailyRewardsRequest{{Gift::ABitOfCash}});
    Game->Settle();
    EXPECT_EQ(Days(), "o......");
    NewLife();
    // Sent twice before anything settles, and with a second gift that is not open. One popup with
    // one gift must come of it, and 50000 just once.
    for (int i = 0; i < 2; ++i) Model().Send(CollectDailyRewardsRequest{{Gift::ABitOfCash, Gift::AFatWallet}});
    Game->Settle();
    EXPECT_EQ(Popup()->Shows<DailyRewardsCollectedPopup>()->RewardTypes, std::vector{Gift::ABitOfCash});
    Press("confirm");
    EXPECT_FALSE(Popup());
    EXPECT_EQ(Account().Value(), 50000);
}

TEST_F(Calendar, CountsDownToTheMidnightOfTheService) {
    Start();
    NewLife();
    Collect();
    // Moves the local time by five hours, which must not shift the midnight that is counted down
    // to.
    engine::Single<engine::Clock>().ZoneOffset = std::chrono::hours(5);
    SetDay(0);
    Model().Send(OpenDailyRewardsPopupRequest{});
    Game->Pass(2.5);
    // Twelve hours less the 2.5 seconds passed are 11h 59m 57.5s, shown in whole seconds.
    EXPECT_TRUE(Shown("timer").ends_with("\n11h 59m 57s")) << Shown("timer");
    Press("dismiss");
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
}

// Every row starts the same installation again, so opened days add up. The first two rows hear the
// same date and open one day together, although the device says 9 in the second. Unusable answers
// fall back to the device: day 3 opens the third, day 4 the fourth, and the last row repeats day 4
// and adds nothing.
TEST_F(Calendar, AServerOnThisMachineTellsTheDayOrElseTheDeviceDoes) {
    constexpr const char* ThirdOfJanuary = R"({"status": 200, "data": {"data": 1735905600}})";
    struct Row {
        LocalServer::Answer Answer;
        int Delay, DeviceDay;
        const char* Days;
    };
    Start();
    for (const Row& row : std::vector<Row>{{{200, ThirdOfJanuary}, 300, 0, "oo....."}, // slow
                                           {{200, ThirdOfJanuary}, 0, 9, "oo....."},   // the device was put forward
                                           {{200, "teatime"}, 0, 3, "ooo...."},
                                           {{200, ""}, 0, 4, "oooo..."},
                                           {{503, ""}, 0, 4, "oooo..."}}) {
        LocalServer server([&row](const LocalServer::Request&) {
            std::this_thread::sleep_for(std::chrono::milliseconds(row.Delay));
            return row.Answer;
        });
        struct : EventListener {
            int Count = 0;
            void Hear() { ++Count; }
        } updates;
        Prepare = [&] {
            SettingsProvider::Get<DatingSim::ServersSettings>().Time = server.Url();
            // Subscribed during the start, so that an update sent early is not missed.
            EventSystem::Subscribe<Messages::DailyRewardListUpdated>(&updates, &decltype(updates)::Hear);
        };
        Start(row.DeviceDay);
        // The answer may come late, and before the first update the days could still be those of
        // the previous row.
        ASSERT_TRUE(PassUntil([&] { return updates.Count > 0; })) << row.Answer.Body;
        EXPECT_EQ(Days(), row.Days) << row.Answer.Body;
    }
}

TEST_F(Calendar, ASilentServerHoldsUpNothingButTheNextDay) {
    Start();
    NewLife();
    // Read by the server while the test changes it, hence atomic. Declared before the server, so
    // it is destroyed after it.
    std::atomic<bool> silent = true;
    LocalServer server([&silent](const LocalServer::Request&) {
        while (silent) std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return LocalServer::Answer{504};
    });
    // Set in the running game, so the day already open stays as it is.
    SettingsProvider::Get<DatingSim::ServersSettings>().Time = server.Url();
    SetDay(1);
    // Asks for the date, and the answer is held back until silent is cleared.
    Model().Send(TurnDailyRewardsRequest{});
    // With the question still open, the gift of the first day can be taken and its popup
    // confirmed.
    for (const std::string& button : {std::string("gift"), DailyRewardsSettings::Text("daily_rewards_pp/btn/ok")}) {
        EXPECT_TRUE(Game->Press(button));
        Game->Pass(2); // to settle would be to wait for the answer
    }
    EXPECT_EQ(Days(), "X......");
    // The server now answers with 504, which names no date, so the device's day 1 opens the second
    // gift.
    silent = false;
    EXPECT_TRUE(PassUntil([] { return Days() == "Xo....."; })) << Days();
}

TEST_F(Calendar, AsksARemoteServerEverMoreSeldom) {
    Prepare = [] {
        engine::Single<engine::Device>().Online = true;
        // A name under this ending never resolves, so each request fails.
        SettingsProvider::Get<DatingSim::ServersSettings>().Time = "https://time.invalid";
    };
    Start();
    std::vector<double> asked;
    // Ends after seven requests; the limit in seconds stops the loop should they fail to come. The
    // expected pauses add up to 188 seconds.
    for (const auto& clock = engine::Single<engine::Clock>(); asked.size() < 7 && clock.RealSeconds() < 400;) {
        engine::Single<engine::Loop>().Advance(0.1);
        // Notes the time of a step in which a request is under way. The steps are a tenth of a
        // second, which is why the pauses are rounded.
        if (engine::Single<engine::Http>().IsBusy()) asked.push_back(clock.RealSeconds());
    }
    std::vector<long> pauses;
    for (std::size_t i = 1; i < asked.size(); ++i) pauses.push_back(std::lround(asked[i] - asked[i - 1]));
    // The pause doubles after each failure until it reaches 64 seconds, and stays there.
    EXPECT_EQ(pauses, (std::vector<long>{4, 8, 16, 32, 64, 64})) << "the first two seconds began with the game";
    // Unlike with a server on this machine, the device's date does not step in, so no day is known
    // at all.
    EXPECT_EQ(Days(), "");
}

TEST_F(Calendar, StandsStillWhileARemoteServerCannotBeAsked) {
    Start();
    NewLife();
    Prepare = [] { SettingsProvider::Get<DatingSim::ServersSettings>().Time = "https://time.invalid"; };
    Start(3);
    Game->Pass(1);
    // The device says day 3, but without an answer the calendar keeps what it had.
    EXPECT_EQ(Days(), "o......");
    SettingsProvider::Get<DatingSim::ServersSettings>().Time.clear(); // the next request finds an answer
    // Passes half a second at each try. Only one more day opens, although three have gone by on
    // the device.
    ASSERT_TRUE(PassUntil([&] { return Game->Pass(0.5), Days() == "oo....."; }));
}

TEST_F(Calendar, AnyJobIsMineAloneForOneLifeAndNotBeforeEighteen) {
    Offer({Gift::AnyJobFor1Life});
    Start();
    NewLife();
    const auto& positions = SettingsProvider::Get<PositionsSettings>().Configurations;
    const std::size_t all = positions.size();
    // Counts the positions whose requirements the person meets.
    auto openTo = [](const Person& person) {
        return static_cast<std::size_t>(
            std::ranges::count_if(SettingsProvider::Get<PositionsSettings>().Configurations,
                                  [&](const auto& job) { return job->IsDefaultMatch(person); }));
    };
    Collect();
    // The right has to survive a restart before it is tested.
    Start();
    EXPECT_EQ(openTo(*Me()), 0u);
    // Exactly eighteen more years, and every position opens at once.
    Me()->BirthDate -= WorldDate::FromYears(18);
    EXPECT_EQ(openTo(*Me()), all);
    // Somebody else in the same world gains nothing from the gift.
    EXPECT_LT(openTo(*Model().GetNpcEntities().front().At<NpcComponent>().Npc), all);
    NewLife();
    EXPECT_FALSE(Model().IsJobRequirementsDisabled());
}

TEST_F(Calendar, GiftMedalAndEventStayWhenTheYearsGoBack) {
    Start();
    NewLife();
    Live(6);
    ASSERT_TRUE(TakeEventOn());
    ASSERT_TRUE(Collect());
    Account().Inc(100000);
    // Changing the balance sends no word of it; this track reports money received, after which the
    // medal is expected.
    Model().GetTracker()->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::MoneyGot}});
    const std::size_t medals = Model().GetPermanentTracker()->GetTracks<AchieveDone>().size();
    ASSERT_EQ(Model().GetPermanentTracker()->GetTracks<AchieveDone>().back().Data.AchieveName, "money_100k");

    Press("ageMinus");
    // Five years back from six leaves the age of one, checked below so that the rest is not
    // compared in a journey that never took place.
    EventSystem::Send(Messages::TimeMachineUse(5));
    Game->Pass(8);
    ASSERT_EQ(Me()->AgeInYears(), 1);
    EXPECT_EQ(Days(), "X......");
    EXPECT_EQ(Model().GetPermanentTracker()->GetTracks<AchieveDone>().size(), medals);
    EXPECT_TRUE(Vitora::Application::EventStarted());
}

TEST(MetaContent, WhatCouldNeverBeReachedIsRefused) {
    engine::Runtime fresh;
    // Nothing may be wrong at first, or the count at the end would not belong to the changes made
    // here.
    ASSERT_EQ(ContentFaults::All(), std::vector<std::string>());
    SettingsProvider::Get<AchievesSettings>()._settingsList[0]->_valuableLifeEvents.clear();
    SettingsProvider::Get<AchievesSettings>()._settingsList[1]->_achieveType = AchieveType::OrganizeParty;
    SettingsProvider::Get<DailyRewardsSettings>()._rewardsByDayIdxInPeriod[2]._rewards.clear();
    SettingsProvider::Get<TutorialSettingsList>()._tutorialSettings2D[1].ParentTag = "Nowhere";
    WeeklyEventSettingsList::Get()._weeklyEventSettingsList[0]->_itemIndex = 0;
    // Five settings were spoiled in separate entries, and each must be reported once.
    EXPECT_EQ(ContentFaults::All().size(), 5u);
}

} // namespace
