/*
 * Plays a life headless by pressing named buttons and letting game time pass, then starts a second
 * game on the same in-memory disk and checks that the life goes on there. The helpers read screen,
 * popup and character from the singletons, so they tell of whichever game is running. Popups are
 * answered before each year is added.
 */
#include "engine/ui/Stage.h"
#include "game/app/Application.h"
#include "game/app/HeadlessGame.h"
#include "game/app/Model.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/main/MainScreenController.h"
#include "game/ui/popups/PopupViewManager.h"

#include <gtest/gtest.h>

using Vitora::Model;

namespace {

/// A game that is played by its buttons only.
struct Player : HeadlessGame {
    using HeadlessGame::HeadlessGame;

    static std::string Screen() {
        auto* screen = ScreenManager::Instance().CurrentScreen();
        return screen ? screen->Template() : "";
    }
    static std::string Popup() {
        auto* popup = PopupViewManager::Instance().CurrentPopup();
        return popup ? popup->Template() : "";
    }
    static int Age() { return Model::Instance().GetCharacter()->AgeInYears(); }
    static MainScreenController& Main() {
        return dynamic_cast<MainScreenController&>(*ScreenManager::Instance().CurrentScreen());
    }
    void ClosePopups() {
        while (PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup()) {
            bool pressed = false;
            // The short circuit stops pressing after the first button that accepts, so each popup
            // gets one answer. If no button accepts, the assertion ends the loop instead of
            // letting it spin forever.
            popup->Each<ui::Button>([&](ui::Button& button) { pressed = pressed || button.Press(); });
            ASSERT_TRUE(pressed) << Standing();
            Pass(0.8);
        }
    }
    /// Lets years pass by the button.
    void Live(int years) {
        // The goal is fixed once from the age at the start, and the loop reads the age again each
        // round. From age 3, Live(1) runs until the character is 4.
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
        // The block destroys the first game before the second one starts. Name and disk are
        // declared outside it, and the shared pointer keeps the disk alive in between.
        Player game;
        game.NewLife();
        game.Pass(1);
        EXPECT_EQ(game.Screen(), "MainScreenController") << game.Standing();
        EXPECT_EQ(game.Popup(), "BornPopupView");
        game.ClosePopups();
        EXPECT_FALSE(game.Press("ageMinus")) << "there is nothing to go back to";
        game.Live(3);
        EXPECT_EQ(game.Age(), 3);
        // Three years lived go with four children in the diary, one more than the age. The same
        // four are expected after the restart.
        EXPECT_EQ(game.Main().Diary().Children().size(), 4u);
        name = Model::Instance().GetCharacter()->FullName();
        disk = game.Disk();
        engine::Single<ui::Stage>().Quit();
        EXPECT_EQ(game.Faults(), std::vector<std::string>());
    }
    // Starts from what the first game left on the disk. No new life is begun here, so the name and
    // the diary can only come from there.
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

} // namespace
