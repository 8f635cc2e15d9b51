/*
 * Presses a headless game's buttons one after another while a window shows it, and expects that
 * window to complain of nothing.
 */
#include "support/window/ShownScreen.h"

#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

TEST(NewLifeScreenInTheWindow, TurnsItsPagesWithoutAComplaint) {
    HeadlessGame game;
    game.Pass(3);
    ShownScreen shown;
    for (const char* button : {"female", "random", "apply", "random", "apply", "right"}) {
        EXPECT_TRUE(game.Press(button)) << button;
        shown.Pass(30);
    }
    EXPECT_EQ(shown.Complaints, "");
}
