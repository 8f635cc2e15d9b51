/*
 * Follows notifications from the moment the player leaves to what a click on them opens. The
 * PlayerAway fixture plays a year, takes the focus from the stage and then moves the clock:
 * IsToldBy looks at what has been shown, and ClickOpens clicks, returns the focus and looks at the
 * popup. The last test does without the fixture and asks what facts the game reports from
 * different places in a life.
 */
#include "engine/Json.h"
#include "engine/time/Loop.h"
#include "game/app/GameScene.h"
#include "game/core/text/StringUtils.h"
#include "game/life/WhereAmI.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/meta/weekly_events/WeeklyEventPopup.h"
#include "game/model/money/BankAccount.h"
#include "game/services/notifications/NotificationPlan.h"
#include "game/ui/facade/Application.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/IslandGame.h"
#include "support/Services.h"
#include "support/samples/SampleLife.h"

#include <gtest/gtest.h>

namespace {

struct PlayerAway : testing::Test {
    using Kind = PushNotificationEventType;
    SampleLife Game{5, {}, &NotedNotifications::Provide};
    /// In the popup that the last click opened.
    std::string Read;

    PlayerAway() {
        Game.NewLife();
        Game.Live(1);
        engine::Single<ui::Stage>().Focus(false);
    }
    /// Whether one of this kind has been shown by then.
    bool IsToldBy(engine::Clock::Moment utc, Kind kind) {
        // Setting the clock shows nothing by itself; the short pass lets the game act on the new
        // time. The count covers everything shown so far, so a kind stays told once it has come.
        engine::Single<engine::Clock>().SetUtcNow(utc);
        Game.Pass(0.1);
        return std::ranges::count(NotedNotifications::Get().Shown, json::Write(PushNotificationData{kind})) > 0;
    }
    template<class Record> bool ClickOpens(Kind kind) {
        // The click comes before the focus, as when a click brings the game back to the front. The
        // words are kept in Read before the popup is dismissed, and a second popup afterwards
        // would mean that the click was used twice.
        NotedNotifications::Get().Clicked(json::Write(PushNotificationData{kind}));
        engine::Single<ui::Stage>().Focus(true);
        Game.Pass(2);
        auto* popup = PopupViewManager::Instance().CurrentPopup();
        const bool opened = popup && popup->Shows<Record>();
        if (opened) Read = Game.WordsOf(*popup);
        Game.Press("dismiss");
        Game.Pass(2);
        EXPECT_FALSE(PopupViewManager::Instance().CurrentPopup()) << "only once";
        return opened;
    }
};

TEST_F(PlayerAway, IsToldOfTheNextGiftADayAfterTheLastAndFindsItInTheCalendar) {
    using namespace std::chrono_literals;
    engine::Single<engine::Clock>().ZoneOffset = 5h;
    // Focus returns and goes once more so that the player leaves under the new zone offset. The
    // gift is still due 24 h after the last one in UTC, checked a second before and a second
    // after.
    for (bool focus : {true, false}) engine::Single<ui::Stage>().Focus(focus);
    const auto due = Vitora::Application::LastDailyRewardEnablingDate() + 24h;
    const std::size_t gifts = DailyRewards::Collectable().size();
    EXPECT_FALSE(IsToldBy(due - 1s, Kind::Daily));
    EXPECT_TRUE(IsToldBy(due + 1s, Kind::Daily));
    EXPECT_TRUE(ClickOpens<DailyRewardsPopup>(Kind::Daily));
    EXPECT_EQ(DailyRewards::Collectable().size(), gifts + 1);
    EXPECT_EQ(Read.find(StringUtils::Format(DailyRewardsSettings::Text("day_name"), {2})), Read.npos) << "it is today";
}

TEST_F(PlayerAway, FindsAlsoACalendarThatHasYetToBeMade) {
    // With every day of the calendar destroyed, the click has to lead to a newly made one.
    for (ecs::Entity day : Vitora::Model::Instance().GetDailyRewardEntities()) day.Destroy();
    EXPECT_TRUE(ClickOpens<DailyRewardsPopup>(Kind::Daily));
}

TEST_F(PlayerAway, IsToldWhenTheWeekTurnsAndFindsItsPoster) {
    using namespace std::chrono_literals;
    const auto end = WeeklyEventSettingsList::Get().Current()->EndDate();
    // One moment serves both kinds: neither is told a second before the event ends, and both are
    // told a second after it.
    for (Kind kind : {Kind::EndWeeklyEvent, Kind::StartWeeklyEvent}) EXPECT_FALSE(IsToldBy(end - 1s, kind));
    for (Kind kind : {Kind::EndWeeklyEvent, Kind::StartWeeklyEvent}) {
        EXPECT_TRUE(IsToldBy(end + 1s, kind));
        EXPECT_TRUE(ClickOpens<WeeklyEventPopup>(kind));
    }
}

TEST_F(PlayerAway, HearsOneThingAfterALongSleepOfTheMachine) {
    // Ten days in one step run past more than one planned time, yet the player must not get them
    // all at once.
    engine::Single<engine::Clock>().SetUtcNow(engine::Single<engine::Clock>().UtcNow() + std::chrono::days(10));
    Game.Pass(0.1);
    EXPECT_EQ(NotedNotifications::Get().Shown.size(), 1u);
}

/// From where the player leaves, what they are told of, and when a click pays.
TEST(PlayerElsewhere, IsPromisedOnlyWhatTheLifeCanTake) {
    using Facts = NotificationPlan::Facts;
    const auto click = json::Write(PushNotificationData{PushNotificationEventType::Lottery});
    // Looks the wallet up on every call, because loading a scene can replace the entities and
    // leave a kept reference dangling.
    auto money = [] {
        return Vitora::Model::Instance()
            .GetFirst<Components::CharacterComponent>()
            .At<Components::Wallet>()
            .Money->Value();
    };
    SampleLife game(5, {}, &NotedNotifications::Provide);
    EXPECT_FALSE(Facts::OfTheGame().CharacterIsAdult);
    game.NewLife();
    const auto me = Vitora::Model::Instance().GetCharacter();
    EXPECT_FALSE(Facts::OfTheGame().CharacterIsAdult) << "a newborn";
    // Moving the birth back makes the newborn thirty without playing the years.
    me->BirthDate -= WorldDate::FromYears(30);
    EXPECT_TRUE(Facts::OfTheGame().CharacterIsAdult);
    EXPECT_GT(Facts::OfTheGame().IslandTimeLeft.count(), 0);
    engine::Single<engine::Preferences>().Set("tutorial_show", 0);
    EXPECT_EQ(Facts::OfTheGame().IslandTimeLeft.count(), 0) << "a newcomer has no island";
    engine::Single<engine::Preferences>().Set("tutorial_show", 1);

    const float before = money();
    Castaway castaway(game);
    castaway.Land();
    ASSERT_EQ(WhereAmI(), Place::Island);
    EXPECT_FALSE(Facts::OfTheGame().CharacterIsAdult) << "the castaway has no lottery";
    // Clicked on the island, where the lottery is not on offer. The click must be kept until the
    // main scene is loaded again, and there it brings at least 5000.
    NotedNotifications::Get().Clicked(click);
    game.Pass(2);
    engine::Single<ui::Stage>().Load(GameScene::Name);
    game.Pass(3);
    EXPECT_GE(money(), before + 5000);

    // The character is still thirty, but a life at its last page counts for the plan like no adult
    // at all.
    Vitora::Model::Instance().GetCharacter()->Parameters->Get(ParameterType::Health)->Set(0);
    EXPECT_EQ(WhereAmI(), Place::LastPage);
    EXPECT_FALSE(Facts::OfTheGame().CharacterIsAdult);
}

} // namespace
