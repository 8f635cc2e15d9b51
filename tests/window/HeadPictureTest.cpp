/*
 * Draws heads of the second game and compares or counts the pictures, then opens a person in the
 * played window of that game. The choice of game and the seed of the random numbers come before
 * anything is drawn, so the pictures can be compared from run to run.
 */
#include "support/window/HeadSheets.h"
#include "support/window/PlayedWindow.h"
#include "window/faces/HeadSitting.h"

#include <gtest/gtest.h>

namespace {

// Fresh is a member, so the runtime already exists when the constructor's body reaches for the
// singles.
struct HeadPictures : testing::Test {
    engine::Runtime Fresh;
    HeadPictures() {
        engine::Single<LaunchSettings>().ChooseSecondGame();
        engine::Single<engine::Random>().Seed(7);
    }
    static QImage Of(const HeadSheet::Sitter& who, const std::string& clip) {
        return heads::DrawHead(heads::Visualize(*who.Look, who.Age, who.Gender, {}), heads::StillPose(clip), 64, true);
    }
};

TEST_F(HeadPictures, EveryVariantThatIsSomethingCanBeSeen) {
    for (const auto& pack : heads::AppearanceSettingsPack::Current().SettingsPack()) {
        HeadSheet::Sitter who = HeadSheet::Plain(30, Genders::Female);
        const QImage first = Of(who.Wear(AppearanceSlot::HairCuts, 6).Wear(pack._slot, 0), "14_Delight");
        for (const heads::AppearanceVariant& variant : pack._variants) {
            const int index = pack.IndexOf(variant);
            // Variant 0 is what the others are compared with, and one without mesh, texture and
            // face shapes has nothing to show.
            if (index == 0 || (variant._mesh.empty() && variant._texture.empty() && variant._faceShapes.empty()))
                continue;
            EXPECT_NE(Of(who.Wear(pack._slot, index), "14_Delight"), first) << reflect::NameOf(pack._slot) << index;
        }
    }
}

TEST_F(HeadPictures, ALivingHeadIsDrawnFifteenTimesASecondAndAStillOneOnce) {
    Person person("p");
    person.SetAppearanceState(HeadSheet::Plain(30, Genders::Male).Look);
    auto& studio = engine::Single<heads::HeadStudio>();
    studio.Unhurried = true;
    for (auto [alive, pictures] : {std::pair{true, 15}, {false, 1}}) {
        // The studio is shared, so its count starts again for each case. The living head goes
        // through 60 frames of a sixtieth of a second and may be drawn at one in four, 60 / 4 =
        // 15; the still one is drawn once and its picture used again.
        studio.Drawn = 0;
        HeadSitting head;
        head.SetLook(QString::fromStdString(heads::PictureText(*Appearance3DState::Of(person), person)), 30,
                     Genders::Male);
        for (int frame = 0; frame < 60; ++frame) {
            if (alive) head.Advance(frame / 60.0);
            EXPECT_FALSE(head.Picture(40, true, alive).isNull());
        }
        EXPECT_EQ(studio.Drawn, pictures);
    }
}

struct SecondGameInTheWindow : PlayedWindow {
    // The choice is handed to the base as a function, because this constructor's own body would
    // run only after the window has been built.
    SecondGameInTheWindow() : PlayedWindow([] { engine::Single<LaunchSettings>().ChooseSecondGame(); }) {}
};

TEST_F(SecondGameInTheWindow, WhoIsOpenedFromAListHasFactsBehindAButton) {
    Click("People");
    Click(SampleLife::Parent().At<Components::NpcComponent>().Npc->FirstName);
    Click(CommonText("person_facts_show"));
    EXPECT_TRUE(Labelled(*Window->contentItem(), QString::fromStdString(CommonText("person_facts_hide"))));
}

} // namespace
