/*
 * Checks what the second game shows differently: tiles instead of rows, a ground colour for each
 * section, assets on pages, and a shorter list of facts about a child. The fixture starts a
 * headless life as the second game, lives to the age wanted and moves by navigation points, with
 * time passed after each step. Two tests stand apart from it: one lets both games take turns on
 * one disk, the other reads style settings directly.
 */
#include "game/economy/assets/AssetGenerator.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/economy/assets/Ownership.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/kit/LeftiesSettingProvider.h"
#include "game/ui/screens/ActionsScreenController.h"
#include "game/ui/second/AssetScrollView.h"
#include "game/ui/second/DifferentVTSettings.h"
#include "support/QuietTown.h"
#include "support/samples/SampleLife.h"

#include <gtest/gtest.h>

namespace {

// Handed to the games as a function, so that the choice is made while they start and not before
// they exist.
void AsSecondGame() { engine::Single<LaunchSettings>().ChooseSecondGame(); }

struct SecondLayoutTest : testing::Test {
    using enum NavigationElementType;
    SampleLife Life{3, {}, AsSecondGame};
    // Declared after Life, so the game is already built when the instance is fetched.
    Vitora::Model& Model = Vitora::Model::Instance();

    void LiveTo(int age) {
        // Stories are turned off and the town is quieted before the life begins, so that neither
        // gets in the way while the years pass.
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        QuietTown();
        Life.NewLife();
        Life.Live(age);
    }
    void Open(NavigationElementType type) {
        // Goes home first, so each screen is reached from the same place wherever the test stood
        // before.
        Model.Send(Components::NavigationHome{});
        Life.Pass(1);
        Model.SendPointClickOfType(type);
        Life.Pass(1);
    }
    static Screen& Shown() { return *ScreenManager::Instance().CurrentScreen(); }
    static std::string Ground() { return Shown().Find<ui::Image>("background")->Color; }
};

TEST_F(SecondLayoutTest, MenusAreTilesPeopleAreRowsAndTheGroundFollowsTheSection) {
    LiveTo(8);
    for (auto [list, tiles, ground] : {std::tuple{ActivitiesScreen, true, "plum"},
                                       {RelationshipsScreen, false, "rose"},
                                       {AssetsScreen, true, "leaf"},
                                       {CurrentOccupationScreen, true, "sky"}}) {
        Open(list);
        EXPECT_EQ(Shown().Find("grid")->Active, tiles) << reflect::NameOf(list);
        EXPECT_EQ(Shown().FindOf<ActivityTileView>() != nullptr, tiles) << reflect::NameOf(list);
        EXPECT_EQ(Ground(), ground);
        Shown().Each<ListRow>([](ListRow& row) { EXPECT_FALSE(row.HasSeparator()); });
    }
    Open(ActivitiesScreen);
    Model.SendPointClickOfType(ActiveLife);
    Life.Pass(1);
    // ActiveLife is opened from the activities without going home, so it is shown below that
    // section and takes over its colour.
    EXPECT_EQ(Ground(), "plum") << "a screen below a section keeps its colour";
}

TEST_F(SecondLayoutTest, OnlyTheCarDealerAndTheBrokerHaveAGroundOfTheirOwn) {
    LiveTo(20);
    Open(Shopping);
    int tiles = 0;
    Shown().Each<ActivityTileView>([&](ActivityTileView& tile) {
        ++tiles;
        for (auto [part, dealer] : {std::pair{"carIcon", CarDealer}, {"realEstateIcon", RealEstateBroker}}) {
            // Every tile has both parts. The one that matches its type is active and carries the
            // button's icon, the other is off and has an empty picture.
            const auto& image = *tile.Find<ui::Image>(part);
            EXPECT_EQ(image.Active, tile.Point()->Type == dealer) << tile.Title();
            EXPECT_EQ(*image.Picture, image.Active ? tile.Point()->GetButtonData().Icon : "");
        }
    });
    // Without this count the test would pass on a screen with no tiles, as the checks above would
    // never run.
    EXPECT_GE(tiles, 4);
}

TEST_F(SecondLayoutTest, NineThingsAreThreePagesTurnedByFlickDragOrKey) {
    LiveTo(1);
    // Odd numbers give a car and even ones a jewel, so four cars and five jewels share the pages.
    for (int i = 0; i < 9; ++i)
        Ownership::HandOver(*Model.World(),
                            WorldGenerator::GenerateAsset(
                                AssetsSettings::FindPreset(i % 2 ? "car-tolly-button" : "jewel-drop-earrings")),
                            Model.GetCharacter().get());
    Open(AssetsScreen);
    auto* pages = Shown().FindOf<AssetScrollView>();
    ASSERT_TRUE(pages);
    std::vector<std::size_t> counts;
    pages->Each<AssetGridGroup>([&](AssetGridGroup& page) { counts.push_back(page.Count()); });
    EXPECT_EQ(counts, (std::vector<std::size_t>{4, 4, 1}));

    struct Drag {
        const char* What;
        float Leftwards;
        double Seconds;
        int Page;
    };
    auto& touch = *pages->Find<ui::DragArea>("touch");
    // The rows build on each other, since each drag starts on the page where the last one ended:
    // 0, 1, 1, 1, 2, 2 and back to 0. Changing their order changes the expected pages.
    for (const Drag& drag : {Drag{"a flick", 100, 0.2, 1},
                             {"too short for one", 70, 0.2, 1},
                             {"too slow for one", 100, 0.7, 1},
                             {"slowly past the middle", 600, 0.7, 2},
                             {"a flick at the end", 100, 0.2, 2},
                             {"too long for a flick: the nearest", -1800, 0.2, 0}}) {
        touch.Begin({500, 0});
        // The time between touch and release tells a flick from a slow drag: 100 in 0.2 seconds
        // turns the page, 100 in 0.7 does not.
        Life.Pass(drag.Seconds);
        touch.Drag({500 - drag.Leftwards, 0});
        touch.End({500 - drag.Leftwards, 0});
        Life.Pass(0.7);
        EXPECT_EQ(pages->SelectedGrid(), drag.Page) << drag.What;
        // Each page is one stage wide, so page 2 stands at minus two widths. The wait before lets
        // the content come to rest.
        EXPECT_FLOAT_EQ(pages->Find("content")->Offset->X, -ui::Stage::Width * static_cast<float>(drag.Page));
    }
    pages->Find<ui::Button>("next")->Press();
    EXPECT_EQ(pages->SelectedGrid(), 1);
}

TEST_F(SecondLayoutTest, TheFactsOfAChildLeaveOutWhomItLoves) {
    LiveTo(1);
    // Leaves and visits again on each call, so the second reading is made from the new birth date.
    // The frame must start closed, or the button would not be what opens it.
    auto facts = [&] {
        Model.Send(Components::NavigationHome{});
        Life.Pass(1);
        Life.VisitParent();
        EXPECT_FALSE(Shown().Find("infoFrame")->Active);
        EXPECT_TRUE(Life.Press("infoButton"));
        return Life.WordsOf(*Shown().Find("infoFrame"));
    };
    const std::string orientation = CommonText("profileScreen_sexuality");
    EXPECT_NE(facts().find(orientation), std::string::npos);
    // Only the age is changed, to 17, so the missing line in the second reading can have no other
    // cause.
    SampleLife::Parent().At<Components::NpcComponent>().Npc->BirthDate =
        WorldDateModule::CurrentDate() - WorldDate::FromYears(17);
    const std::string young = facts();
    EXPECT_NE(young.find("17"), std::string::npos);
    EXPECT_EQ(young.find(orientation), std::string::npos);
}

TEST(TwoGames, PlayedInTurnsNeitherTouchesTheOthersLife) {
    std::shared_ptr<engine::MemoryDisk> disk;
    std::string names[2];
    // Even turns play the first game, odd ones the second. Turns 0 and 1 each find no character
    // and begin a life; turns 2 and 3 must find the one their own game began.
    for (int turn = 0; turn < 4; ++turn) {
        const bool second = turn % 2 == 1;
        // The disk is null on turn 0 and afterwards the one taken from the game before, so all
        // four turns share the same storage.
        HeadlessGame game(static_cast<std::uint64_t>(turn) + 1, disk, second ? AsSecondGame : std::function<void()>());
        disk = game.Disk();
        auto me = Vitora::Model::Instance().GetCharacter();
        if (turn >= 2) {
            ASSERT_TRUE(me);
            // The flag serves as index: 0 for the first game, 1 for the second.
            EXPECT_EQ(me->Id, names[second]);
            continue;
        }
        EXPECT_FALSE(me);
        game.NewLife();
        ASSERT_TRUE(game.AgeUp());
        game.Pass(2);
        names[second] = Vitora::Model::Instance().GetCharacter()->Id;
    }
}

TEST(DifferentVTSettings, GiveTheAttributesOfStyledText) {
    const DifferentVTSettings settings;
    EXPECT_EQ(settings.DiaryTitlesColors(), "#FF4CB3");
    EXPECT_EQ(settings.DiaryTitlesAlign(), "center");
    // Each part becomes two hex digits, so 1 is written "01" and 171 "AB". The fourth value is
    // left out.
    EXPECT_EQ(DifferentVTSettings::HexConverter({1, 171, 0, 7}), "#01AB00");
}

} // namespace
