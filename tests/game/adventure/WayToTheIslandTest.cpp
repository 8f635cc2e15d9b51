/*
 * Follows the way from an ordinary life to the island and back: when the island is announced, how
 * it is entered or declined, and what of the life and of the run is still the same afterwards. The
 * tests build their own games instead of using the OnTheIsland fixture, because they begin before
 * there is a run. Except with the bot, a Castaway around the game presses the buttons. Where
 * something must stay untouched, its ids, dates or files are noted first and compared at the end.
 */
#include "game/adventure/OnTheIsland.h"

#include "engine/files/Cipher.h"
#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "game/adventure/entry/EventWindow.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/health/DeathSystem.h"
#include "game/life/death/TimeMachine.h"
#include "game/model/WorldDateModule.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/ThemesProvider.h"
#include "support/bot/Player.h"
#include "support/samples/Romance.h"

namespace Adventure::Testing {
namespace {

TEST(WayToTheIsland, ItIsAnnouncedOnceAndTheLifeWaits) {
    HeadlessGame game;
    ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 2;
    Castaway me(game);
    game.NewLife();
    game.Pass(2);
    EXPECT_FALSE(game.FindButton("islandButton"));
    game.Pass(125);
    me.AnswerAll();
    ASSERT_TRUE(me.Press("agePlus"));
    for (int popups = 0; popups < 5 && !me.Sees<IslandNewContentPreview>(); ++popups) {
        game.AnswerPopup();
        game.Pass(2);
    }
    ASSERT_TRUE(me.Press("stay")) << me.Reads() << game.Standing();
    me.AnswerAll();
    engine::Clock& clock = engine::Single<engine::Clock>();
    auto countdown = [] { return *engine::Single<ui::Stage>().Find("island")->Find<ui::Text>("timer")->Value; };
    const auto who = [] {
        return std::pair(Vitora::Model::Instance().GetCharacter()->Id, WorldDateModule::CurrentDate());
    };
    const auto before = who();
    // Two rounds of going and coming back: the first leaves the clock alone and finds a countdown,
    // the second moves it 400 days on and finds "Open". The life's own date must not follow the
    // clock, so both rounds compare with the same `before`.
    for (auto [days, left] : {std::pair{0, "2D 23H"}, {400, "Open"}}) {
        clock.SetUtcNow(clock.UtcNow() + std::chrono::days(days));
        game.Pass(2);
        me.AnswerAll();
        EXPECT_EQ(countdown(), left);
        ASSERT_TRUE(me.Press("islandButton")) << me.Reads() << game.Standing();
        ASSERT_TRUE(me.Press("start")) << me.Reads() << game.Standing();
        game.Pass(5);
        ASSERT_TRUE(me.OnIsland());
        me.AnswerAll();
        me.Press("leave");
        game.Pass(5);
        ASSERT_FALSE(me.OnIsland());
        EXPECT_EQ(who(), before);
    }
    Save::AdventureStateSaveData ofAWrongClock;
    // A start saved 365 days ahead must not be taken over as it is: Build has to bring it to two
    // hours from now at the latest.
    ofAWrongClock.EventStartTime.Moment = clock.LocalNow() + std::chrono::days(365);
    EXPECT_LE(EventWindow::Build(ofAWrongClock).AdventureState.EventStartTime.Moment,
              clock.LocalNow() + std::chrono::hours(2));
    EXPECT_EQ(game.Faults(), std::vector<std::string>{});
}

TEST(WayToTheIsland, TheAnnouncementWaitsUntilTheYearIsTold) {
    Romance game;
    Castaway me(game);
    ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 0;
    for (ecs::Entity parent : game.Relatives(FamilyRelationshipType::Parent)) Death::Kill(parent, DeathType::Old);
    game.Expect(1);
    ASSERT_TRUE(me.Press("agePlus"));
    int news = 0;
    // Counts the popups that come before the announcement. If it pushed itself to the front,
    // `news` would stay below 3; the limit of 20 ends the loop when popups keep coming.
    for (; me.Popup() && !me.Sees<IslandNewContentPreview>() && news < 20; ++news) {
        HeadlessGame::AnswerPopup();
        game.Pass(2);
    }
    EXPECT_GE(news, 3) << "two goodbyes and a birth";
    ASSERT_TRUE(me.Sees<IslandNewContentPreview>()) << game.Standing();
    ASSERT_TRUE(me.Press("start"));
    game.Pass(5);
    EXPECT_TRUE(me.OnIsland());
}

TEST(WayToTheIsland, WhoStaysIsShownTheLastPageAgain) {
    HeadlessGame game;
    Castaway me(game);
    game.NewLife();
    game.Pass(2);
    Death::Kill(Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(), DeathType::Old);
    game.Pass(2);
    // FindButton is asked first, so no OK is pressed once the last page is there. The loop also
    // ends when there is no OK left to press, and the assertion below then tells what was on the
    // screen.
    while (!game.FindButton(CommonText("try_new_adventure")) && me.Press("OK")) {
    }
    ASSERT_TRUE(me.Press(CommonText("try_new_adventure"))) << me.Reads() << game.Standing();
    ASSERT_TRUE(me.Press("stay")) << me.Reads() << game.Standing();
    ASSERT_TRUE(me.Press(CommonText("try_new_adventure"))) << me.Reads() << game.Standing();
    ASSERT_TRUE(me.Press("start")) << me.Reads() << game.Standing();
    game.Pass(5);
    EXPECT_TRUE(me.OnIsland());
    EXPECT_EQ(game.Faults(), std::vector<std::string>{});
}

TEST(WayToTheIsland, TheBotDeclinesWithoutTheHabit) {
    bot::Habit habit = bot::Habit::Plain();
    habit.EachYear = [](bot::Player&) {
        ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 0;
    };
    bot::Player player(1, habit);
    const bot::Report report = player.Live({.Years = 4});
    EXPECT_EQ(report.Failures, std::vector<std::string>{});
    EXPECT_EQ(report.Years, 4);
    EXPECT_EQ(engine::Single<engine::Preferences>().GetInt(ISLAND_KEY), 1);
    EXPECT_EQ(AdventureGlobalState::Instance().Attempts, 0);
}

TEST(WayToTheIsland, AStayLeavesTheLifeItsFilesItsMedalsAndItsNight) {
    HeadlessGame game;
    Castaway me(game);
    game.NewLife();
    for (int year = 0; year < 3; ++year) game.AgeUp();
    ThemesProvider::Restore(Theme::Dark);
    const WorldDate today = WorldDateModule::CurrentDate();
    me.Fly();
    EXPECT_FALSE(ThemesProvider::isDark());
    // All but the settings, which can be changed there too. The medals of lives are among them.
    auto notTheIslands = [&] {
        auto files = game.Disk()->ReadAll("/data/lives");
        files.merge(game.Disk()->ReadAll("/data/common"));
        std::erase_if(files, [](const auto& file) { return file.first.ends_with(engine::Md5("Global") + ".dat"); });
        return files;
    };
    // Noted after the flight, so what is written on the way there does not count. From here to the
    // comparison the stay must change none of these files.
    const auto before = notTheIslands();

    me.AnswerAll();
    me.Visit(Island().NpcEntities().front());
    me.Choose(Entry::AdventureNpcCommunicate);
    me.AnswerAll();
    me.Sleep();
    me.Set(Health, 0);
    game.Pass(3);
    engine::Single<ui::Stage>().Focus(false);
    engine::Single<ui::Stage>().Focus(true);
    // Two empty maps would be equal too, so this first makes sure that there is something to
    // compare. EXPECT_TRUE below keeps the contents of the files out of the failure message, where
    // EXPECT_EQ would print them.
    EXPECT_GT(before.size(), 20u);
    EXPECT_TRUE(notTheIslands() == before);

    ASSERT_TRUE(me.Press("ok"));
    game.Pass(5);
    EXPECT_TRUE(me.Sees<AdventureStartPopup>()) << "another try is offered";
    EXPECT_TRUE(ThemesProvider::isDark());
    EXPECT_EQ(WorldDateModule::CurrentDate(), today);
    EXPECT_EQ(game.Faults(), std::vector<std::string>{});
}

TEST(WayToTheIsland, WhatBecomesOfTheLifeLeavesRunGemsAndMedalsAlone) {
    Romance game;
    Castaway me(game);
    game.HaveKids(1);
    me.Land();
    me.Sleep();
    me.Gems() = 70;
    Island().LiveFlags().QuestLines.at(1).QuestLineCompleted = true;
    const std::string castaway = Island().Castaway().Id;

    // The turns share one game and are taken in this order, each from where the last one left the
    // life. The dynasty asks for a kid with at(0), which throws if there is none, hence HaveKids
    // above.
    const std::pair<const char*, std::function<void()>> turns[] = {
        {"the time machine", [&] { EventSystem::Send(Messages::TimeMachineUse(1)); }},
        {"a dynasty",
         [&] {
             const ecs::Entity kid = game.Relatives(FamilyRelationshipType::Kid).at(0);
             game.Open(kid);
             game.Do(Entry::StartDynastyInteraction);
             game.Reply({1, 1});
         }},
        {"a new life", [&] { game.NewLife(); }}};
    for (const auto& [name, turn] : turns) {
        SCOPED_TRACE(name);
        // Each round begins on the island, after Land or after the Fly of the round before.
        me.Press("leave");
        game.Pass(5);
        game.ClosePopups();
        game.AgeUp();
        game.ClosePopups();
        const auto before = std::pair(game.Me().Id, WorldDateModule::CurrentDate());
        turn();
        game.Pass(6);
        game.ClosePopups();
        // A turn that did nothing would let the checks below pass for no reason, so the Id or the
        // date has to differ first.
        ASSERT_NE(std::pair(game.Me().Id, WorldDateModule::CurrentDate()), before);
        me.Fly();
        EXPECT_EQ(Island().Castaway().Id, castaway);
        EXPECT_EQ(me.Day(), 2);
        EXPECT_EQ(me.Gems(), 70);
        EXPECT_TRUE(Island().LiveFlags().HasMedal(QuestType::Radio));
    }
    EXPECT_EQ(game.Faults(), std::vector<std::string>{});
}

} // namespace
} // namespace Adventure::Testing
