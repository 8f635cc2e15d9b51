/*
 * Plays whole lives through the user interface: ageing, a restart from the stored disk, the time
 * machine, death, and the ways between the screens. Player adds to the headless game what the
 * tests read, such as the names of the current screen and popup, and the steps they share, above
 * all Live, which ages by the button and clears popups on the way. What a press leads to may need
 * game time, so the tests let some pass before they look at the next screen.
 */
#include "engine/ui/Stage.h"
#include "game/health/DeathSystem.h"
#include "game/health/HealthSystem.h"
#include "game/life/main/MainScreenController.h"
#include "game/model/WorldDateModule.h"
#include "game/save/FileSaver.h"
#include "game/save/SaveDataManager.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

using Vitora::Model;

namespace {

/// A game that is played by its buttons only.
struct Player : HeadlessGame {
    using HeadlessGame::HeadlessGame;

    // Gives an empty string when no screen is open, so a test fails on the comparison instead of
    // following a null pointer.
    static std::string Screen() {
        auto* screen = ScreenManager::Instance().CurrentScreen();
        return screen ? screen->Template() : "";
    }
    static std::string Popup() {
        auto* popup = PopupViewManager::Instance().CurrentPopup();
        return popup ? popup->Template() : "";
    }
    static int Age() { return Model::Instance().GetCharacter()->AgeInYears(); }
    // Needs the main screen to be the current one: the cast to a reference throws std::bad_cast
    // for a screen of another kind.
    static MainScreenController& Main() {
        return dynamic_cast<MainScreenController&>(*ScreenManager::Instance().CurrentScreen());
    }
    void Begin() {
        Pass(3);
        NewLife();
        Pass(1);
    }
    // Answers popups until none is left, also those that an answer brings up. In each it tries the
    // buttons in order and stops pressing after the first that accepts, since a second press could
    // answer something else. If no button accepts, the assertion leaves the method, which would
    // otherwise loop for ever.
    void ClosePopups() {
        while (PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup()) {
            bool pressed = false;
            popup->Each<ui::Button>([&](ui::Button& button) { pressed = pressed || button.Press(); });
            ASSERT_TRUE(pressed) << Standing();
            Pass(1.2); // a result that follows a question pops in block by block
        }
    }
    /// Lets years pass by the button.
    void Live(int years) {
        // The end is worked out once from the age at the start, and the loop goes by the age and
        // not by the number of presses: Live(3) at age 1 runs until age 4. Popups are closed
        // before each press, as an open one can keep the button from being reached, and once more
        // at the end for those of the last year.
        for (int end = Age() + years; Age() < end;) {
            ClosePopups();
            ASSERT_TRUE(Press("agePlus")) << Standing() << " " << Popup();
            Pass(0.6);
        }
        ClosePopups();
    }
};

TEST(Life, AgesByItsButtonAndIsGreetedAtTheNextStart) {
    std::shared_ptr<engine::MemoryDisk> disk;
    std::string name;
    {
        Player game;
        game.NewLife();
        game.Pass(1);
        EXPECT_EQ(game.Screen(), "MainScreenController") << game.Standing();
        EXPECT_EQ(game.Popup(), "BornPopupView");
        game.ClosePopups();
        EXPECT_FALSE(game.Press("ageMinus")) << "there is nothing to go back to";
        game.Live(3);
        EXPECT_EQ(game.Age(), 3);
        // The diary has one entry for each age, the year of birth included: 0, 1, 2 and 3 make 4.
        EXPECT_EQ(game.Main().Diary().Children().size(), 4u);
        name = Model::Instance().GetCharacter()->FullName();
        disk = game.Disk();
        // The disk was taken before this, but the pointer is shared, so whatever is written on
        // quitting is there for the next game too.
        engine::Single<ui::Stage>().Quit();
        EXPECT_EQ(game.Faults(), std::vector<std::string>());
    }
    // Another seed on the same disk, so the name and the diary checked below have to come from the
    // save and not from the same random draws.
    Player again(2, disk);
    again.Pass(3);
    EXPECT_EQ(again.Screen(), "StartScreenController");
    ASSERT_EQ(again.Popup(), "StartPopupView") << again.Standing();
    EXPECT_TRUE(again.Press("LIVE ON"));
    again.Pass(1);
    EXPECT_EQ(again.Screen(), "MainScreenController");
    EXPECT_EQ(Model::Instance().GetCharacter()->FullName(), name);
    EXPECT_EQ(again.Main().Diary().Children().size(), 4u);
    again.Live(1);
    EXPECT_EQ(again.Age(), 4);
    EXPECT_EQ(again.Faults(), std::vector<std::string>());
}

/// Spoils every file of one saved date.
void Damage(engine::Disk& disk, const std::string& date) {
    // Writes still waiting have to reach the disk first; one that came later would put a good file
    // over a spoilt one.
    engine::Single<FileSaver>().Flush();
    // The date is a folder name that counts in months, so age 3 is 36 and age 11 is 132. The
    // slashes on both sides keep 36 from matching a folder such as 136.
    for (const auto& [path, bytes] : disk.ReadAll("/data"))
        if (path.find("/" + date + "/") != path.npos) disk.Write(path, "spoilt");
}

TEST(TimeMachine, TakesTheLifeBackAndForgetsWhatCameAfter) {
    Player game;
    game.Begin();
    game.Live(8);
    ASSERT_TRUE(game.Press("ageMinus"));
    game.Pass(1);
    ASSERT_EQ(game.Popup(), "TimeMachinePopupView");
    auto& popup = *PopupViewManager::Instance().CurrentPopup();
    std::vector<ui::Toggle*> offers;
    popup.Each<ui::Toggle>([&](ui::Toggle& offer) { offers.push_back(&offer); });
    ASSERT_EQ(offers.size(), 3u) << "1, 3 and 5 years; there were no 10";
    EXPECT_TRUE(offers[0]->On);
    // The third offer is 5 years, which leads from 8 back to 3. The offers exclude one another, so
    // choosing it switches off the first, which was on from the start.
    EXPECT_TRUE(offers[2]->Press());
    EXPECT_FALSE(offers[0]->On);
    ASSERT_TRUE(game.Press("Go back"));
    game.Pass(5);
    ASSERT_EQ(game.Screen(), "MainScreenController") << game.Standing();
    EXPECT_EQ(game.Popup(), "");
    EXPECT_EQ(game.Age(), 3);
    EXPECT_EQ(game.Main().Diary().Children().size(), 4u);
    // The saves of ages 0 to 3 remain and those of 4 to 8 are gone, so the years lived from here
    // on cannot mix with the old ones.
    EXPECT_EQ(engine::Single<SaveDataManager>().GetAvailableIterations().size(), 4u);
    game.Live(2);
    EXPECT_EQ(game.Age(), 5);
    // Faults that speak of a missing server are accepted here; one with any other text fails the
    // test and is printed.
    for (const std::string& fault : game.Faults()) EXPECT_NE(fault.find("no server"), fault.npos) << fault;
}

TEST(TimeMachine, TellsThatAYearIsLostAndOffersItNoMore) {
    Player game;
    game.Begin();
    game.Live(4);
    // At age 4 the offer already chosen is one year back, so spoiling age 3 hits exactly the trip
    // that is tried next.
    Damage(*game.Disk(), "36"); // when I was 3
    game.Press("ageMinus");
    game.Pass(1);
    ASSERT_TRUE(game.Press("Go back"));
    game.Pass(2);
    EXPECT_EQ(game.Popup(), "DefaultPopupView") << "nothing lies over the bad news";
    // A trip that fails must leave the present life as it was, still at 4 and able to go on.
    EXPECT_EQ(game.Age(), 4);
    game.ClosePopups();
    game.Press("ageMinus");
    game.Pass(1);
    int offers = 0;
    PopupViewManager::Instance().CurrentPopup()->Each<ui::Toggle>([&](ui::Toggle&) { ++offers; });
    EXPECT_EQ(offers, 1) << "3 years back is still there";
    EXPECT_TRUE(game.Press("dismiss")) << "as the escape key does";
    game.Pass(1);
    EXPECT_EQ(game.Popup(), "");
    game.Live(1);
    EXPECT_EQ(game.Age(), 5);
}

/// Death, the last page, the time machine, and back again, all within one open queue.
TEST(Death, EndsOnTheLastPageUntilAWayOnIsTaken) {
    Player game;
    game.Begin();
    game.Live(12);
    Death::Kill(Model::Instance().GetFirst<Components::CharacterComponent>(), DeathType::Old);
    game.Pass(1);
    ASSERT_EQ(game.Popup(), "DefaultPopupView") << "first the news: " << game.Standing();
    EXPECT_TRUE(game.Press("OK"));
    game.Pass(1);
    // Each round has to come back to the last page: after the first the time machine was closed,
    // after the second its trip failed. The third stops with the time machine still open, and the
    // press after the loop takes the trip.
    for (int i = 0; i < 3; ++i) {
        ASSERT_EQ(game.Popup(), "DeathPopupView") << i;
        EXPECT_FALSE(game.Press("agePlus"));
        ASSERT_TRUE(game.Press("Time machine"));
        game.Pass(1);
        ASSERT_EQ(game.Popup(), "TimeMachinePopupView");
        if (i == 2) break;
        if (i == 0) {
            EXPECT_TRUE(game.Press("close"));
        } else {
            Damage(*game.Disk(), "132"); // last year is offered first
            EXPECT_TRUE(game.Press("Go back"));
            game.Pass(1);
            EXPECT_EQ(game.Popup(), "DefaultPopupView") << "that year is lost";
            EXPECT_TRUE(game.Press("OK"));
        }
        game.Pass(1);
    }
    ASSERT_TRUE(game.Press("Go back"));
    game.Pass(5);
    EXPECT_EQ(game.Screen(), "MainScreenController") << game.Standing();
    EXPECT_EQ(game.Popup(), "");
    // Age 11 was spoilt in the second round, so the first offer left is 3 years back: 12 - 3 = 9.
    EXPECT_EQ(game.Age(), 9);
    EXPECT_GT(HealthSystem::RandomDeathDisableYears(), 0) << "chance does not strike twice";
    game.Live(4);
    EXPECT_EQ(game.Age(), 13);

    Death::Kill(Model::Instance().GetFirst<Components::CharacterComponent>(), DeathType::Old);
    game.Pass(1);
    game.Press("OK");
    game.Pass(1);
    std::string name = Model::Instance().GetCharacter()->FullName();
    EXPECT_TRUE(game.Press("Begin another life"));
    game.Pass(1);
    // The loop below presses "apply" page by page and ends when no such button accepts a press any
    // more, which is when the new life has begun.
    EXPECT_EQ(game.Screen(), "NewLifeScreenController");
    while (game.Press("apply")) game.Pass(1);
    EXPECT_EQ(game.Age(), 0);
    EXPECT_NE(Model::Instance().GetCharacter()->FullName(), name);
    game.ClosePopups();
    game.Live(1);
    // Two entries, for ages 0 and 1: nothing of the former life's diary is left.
    EXPECT_EQ(game.Main().Diary().Children().size(), 2u);
}

TEST(Life, LeadsThroughItsDoorsAndBack) {
    Player game;
    game.Begin();
    game.Live(4);
    // Looks the button up anew at each call, since the main screen is left and entered again
    // between the uses. It has to be the current screen, and the name has to exist, because the
    // result is not checked for null.
    auto door = [&](const char* name) -> MainScreenNavButton& { return *game.Main().Find<MainScreenNavButton>(name); };
    ASSERT_TRUE(door("occupationButton").Press());
    game.Pass(1);
    EXPECT_EQ(game.Screen(), "ProfileScreenController") << "a small child has nothing else to look at";
    EXPECT_TRUE(game.Press("home"));
    game.Pass(1);
    for (const char* name : {"assetsButton", "relationshipsButton", "activitiesButton"}) {
        ASSERT_TRUE(door(name).Press()) << name;
        game.Pass(1);
        ASSERT_EQ(game.Screen(), "ActionsScreenController");
        EXPECT_TRUE(game.Press("back"));
        game.Pass(1);
        EXPECT_EQ(game.Screen(), "MainScreenController");
    }
    bool sound = SoundProvider::IsSoundEffectsEnable();
    EXPECT_TRUE(game.Press("menu"));
    game.Pass(1);
    EXPECT_TRUE(game.Press("Sound"));
    game.Pass(1);
    // Compared with the setting read before the menu was opened, so the test holds whichever way
    // the sound was set.
    EXPECT_NE(SoundProvider::IsSoundEffectsEnable(), sound);
    EXPECT_EQ(game.Screen(), "ActionsScreenController");
    EXPECT_EQ(game.Faults(), std::vector<std::string>());
}

} // namespace
