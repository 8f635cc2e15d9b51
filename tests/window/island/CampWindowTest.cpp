/*
 * Checks keys and presses around the island's camp in the real window: the popup of a death, the
 * offer of a passing ship and the pages of the shop. The fixture lands a castaway after the window
 * is up, and Me reads and changes the same life that the window shows.
 */
#include "game/adventure/ui/popups/RunPopups.h"
#include "support/IslandGame.h"
#include "support/window/PlayedWindow.h"

namespace {

struct CampWindow : PlayedWindow {
    Castaway Me{Life};

    void SetUp() override {
        PlayedWindow::SetUp();
        Me.Land();
        Pass();
    }
    static bool IsOpen(const char* page) { return engine::Single<ui::Stage>().Find(page)->Active; }
};

TEST_F(CampWindow, NoKeyEndsARunUnaimedAndEscLeadsBackFromTheGems) {
    Adventure::AdventureGlobalState::Instance().DaysSinceStart = 1;
    Me.Set(CharacterParameterType::Health, 0);
    Pass();
    for (Qt::Key key : {Qt::Key_Return, Qt::Key_Escape, Qt::Key_Space}) Key(key);
    ASSERT_TRUE(Me.Sees<Adventure::AdventureDeathPopup>());

    Me.Press("revive");
    Pass();
    Key(Qt::Key_Left);
    // In the last test Left turns this book to page1; after a death it must stay where it is.
    EXPECT_TRUE(IsOpen("page2")) << "the dead do not shop";
    Key(Qt::Key_Escape);
    Pass();
    EXPECT_TRUE(Me.Sees<Adventure::AdventureDeathPopup>());
}

TEST_F(CampWindow, APressBesideTheCardSendsNoShipAway) {
    Adventure::Island().LiveFlags().PassingBy = "Ship1";
    Pass();
    ASSERT_TRUE(HeadlessGame::FindButton("Yes"));
    // First a tap near the top edge, then a drag from 420 down to 820 at the left; neither may
    // close the offer.
    Tap(*Window, {200, 8});
    Pass();
    Mouse(*Window, QEvent::MouseButtonPress, {40, 420});
    for (double y = 460; y <= 820; y += 60) Mouse(*Window, QEvent::MouseMove, {40, y});
    Mouse(*Window, QEvent::MouseButtonRelease, {40, 820});
    Pass();
    EXPECT_TRUE(HeadlessGame::FindButton("Yes"));
}

TEST_F(CampWindow, ArrowsTurnTheBookAndSpaceGoesToBed) {
    Me.Press("shop");
    Pass();
    // The second page0 shows that Left stops at the first page and does not go round to the last.
    for (auto [key, page] : {std::pair{Qt::Key_Left, "page1"},
                             {Qt::Key_Left, "page0"},
                             {Qt::Key_Left, "page0"},
                             {Qt::Key_Right, "page1"}}) {
        Key(key);
        EXPECT_TRUE(IsOpen(page)) << page;
    }
    Key(Qt::Key_Escape);
    Me.Set(CharacterParameterType::Endurance, 0);
    Pass();
    Key(Qt::Key_Space);
    EXPECT_EQ(Me.Day(), 2);
}

} // namespace
