/*
 * Shows each sample screen in a window and expects no complaint, then scrolls a long list, closes
 * its window and expects a second window to open at the same place.
 */
#include "support/window/ShownScreen.h"

#include "game/ui/screens/ActionsScreenController.h"

#include <gtest/gtest.h>

namespace {

TEST(ScreensInTheWindow, OpenWithoutAComplaint) {
    for (const std::string& name : SampleScreens::Names) {
        SampleScreens sample;
        sample.Show(name);
        ShownScreen shown;
        EXPECT_EQ(shown.Complaints, "") << name;
    }
}

TEST(ScreensInTheWindow, AListOfHundredsScrollsAndComesBackToItsPlace) {
    SampleScreens sample;
    sample.Show("crowd");
    auto* list = dynamic_cast<ActionsScreenController*>(ScreenManager::Instance().CurrentScreen());
    ASSERT_GT(list->Rows().Children().size(), 200u);
    double place = 0;
    {
        ShownScreen shown;
        for (int i = 1; i <= 30; ++i) {
            shown.List()->setProperty("contentY", i * 240.0);
            shown.Pass(1);
        }
        place = shown.Get<double>("contentY");
        // The list keeps its scroll in stage units; divided by the stage's height and multiplied
        // by the window's 844 it must equal contentY to within 1.
        EXPECT_NEAR(list->Rows().Scroll / ui::Stage::Height * 844, place, 1);
        EXPECT_GT(list->Rows().FirstVisible, 20);
        EXPECT_EQ(shown.Complaints, "");
    }
    ShownScreen again;
    EXPECT_NEAR(again.Get<double>("contentY"), place, 1);
}

} // namespace
