/*
 * Tests how the systems turn navigation requests into moves. A test posts requests, runs the
 * pipeline once and reads the events left in the world: the changes of point and the interactions
 * with entries. The fixture serves a main tree and a menu tree and starts on the main screen. Run
 * and Tap clear the events of the run before, so that each check speaks of the last run alone.
 */
#include "support/Menus.h"

#include "game/model/occupation/EducationService.h"
#include "game/ui/navigation/EducationScreen.h"

#include <gtest/gtest.h>

using namespace Components;
using enum NavigationElementType;

namespace {

struct TransitionTest : testing::Test, Menus {
    // The third entry serves Travel. None serves Gym, which the jump to Gym further down relies
    // on.
    std::shared_ptr<Entry> Root = Serve({MainScreen}), Activities = Serve({ActivitiesScreen}), Gyms = Serve({Travel});
    std::shared_ptr<Entry> GameMenu = Serve({Menu}, NavigationBlockType::Menu);

    void SetUp() override {
        Pipeline.Init();
        // Leaves the change "In none>MainScreen" behind, which the first test reads.
        Run(NavigationActivateBlock{NavigationBlockType::Main});
    }
    // All requests are posted before the one run, so they compete within the same frame. Without
    // arguments it is an idle frame.
    template<class... Requests> void Run(Requests... requests) {
        Forget();
        (World.Post(requests), ...);
        Pipeline.Run();
    }
    // Events outlive the run so that tests can read them. Left in place, they would be counted
    // again after the next one.
    void Forget() {
        World.RemoveAll(ecs::IdOf<NavigationPointChanged>());
        World.RemoveAll(ecs::IdOf<NavElementInteraction>());
    }
    /// Taps the first entry of this type, as a list button does.
    void Tap(NavigationElementType type) {
        Forget();
        Model.SendPointClickOfType(type);
        Pipeline.Run();
    }
    /// "Custom MainScreen>Travel", for every change of the last run.
    std::string Changes() const {
        std::string text;
        // A missing point on either side of a change reads "none".
        auto name = [](const auto& point) { return point ? reflect::NameOf(point->Type) : "none"; };
        for (const auto& change : All<NavigationPointChanged>())
            text += (text.empty() ? "" : ", ") + reflect::NameOf(change.TransitionType) + " " +
                    name(change.PreviousPoint) + ">" + name(change.CurrentPoint);
        return text;
    }
};

TEST_F(TransitionTest, ATapMovesAndItsFeatureHearsOfItInAnyCase) {
    EXPECT_EQ(Changes(), "In none>MainScreen");
    Tap(ActivitiesScreen);
    EXPECT_EQ(Changes(), "In MainScreen>ActivitiesScreen");
    // Asserted, not expected, because the next line indexes the list.
    ASSERT_EQ(All<NavElementInteraction>().size(), 1u);
    EXPECT_TRUE(All<NavElementInteraction>()[0].IsTransition);
    EXPECT_EQ(All<NavElementInteraction>()[0].NavElement, Activities);
    Tap(Travel);
    EXPECT_EQ(Changes(), "") << "nothing is listed below it";
    // A tap that does not move is still reported to the feature, with IsTransition false.
    ASSERT_EQ(All<NavElementInteraction>().size(), 1u);
    EXPECT_EQ(All<NavElementInteraction>()[0].Type, Travel);
    EXPECT_FALSE(All<NavElementInteraction>()[0].IsTransition);
}

TEST_F(TransitionTest, OneMoveAFrameTheTapFirst) {
    Tap(ActivitiesScreen);
    Forget();
    auto point = Model.GetNavPointsToDisplay().at(0);
    // Two taps and two requests meet in one run. One interaction comes out, that of the second
    // tap, and neither Back nor Home moves the menu.
    Model.SendPointClickOfType(ActivitiesScreen);
    EventSystem::Send(Messages::NavigationPointClick(point));
    Run(NavigationBack{}, NavigationHome{});
    ASSERT_EQ(All<NavElementInteraction>().size(), 1u);
    EXPECT_EQ(All<NavElementInteraction>()[0].Type, point->Type) << "of two taps the last one";
    EXPECT_EQ(Model.GetCurrentNavPoint()->Type, ActivitiesScreen) << "the request to go back is dropped";
    // An idle run shows that the dropped requests were not kept for later.
    Run();
    EXPECT_EQ(Changes(), "");
}

TEST_F(TransitionTest, BackLeavesTreeAfterTree) {
    // The chain holds only the root of the only active tree.
    Run(NavigationBack{});
    EXPECT_EQ(Changes(), "") << "there is nowhere to go";
    Tap(ActivitiesScreen);
    Run(NavigationActivateBlock{NavigationBlockType::Menu});
    EXPECT_EQ(Changes(), "In ActivitiesScreen>Menu");
    Run(NavigationActivateBlock{NavigationBlockType::Menu});
    // Asking for the block that is already active reports a change to none, yet the step back that
    // follows still starts from Menu.
    EXPECT_EQ(Changes(), "In Menu>none");
    Run(NavigationBack{});
    EXPECT_EQ(Changes(), "Out Menu>ActivitiesScreen") << "the tree below is as it was left";
    Run(NavigationBack{});
    EXPECT_EQ(Changes(), "Out ActivitiesScreen>MainScreen");
}

TEST_F(TransitionTest, HomeAndJumps) {
    Run(NavigationHome{});
    EXPECT_EQ(Changes(), "");
    Run(NavigationInstantChangePoint{Travel});
    EXPECT_EQ(Changes(), "Custom MainScreen>Travel");
    // The root and Travel: a jump does not replace the root.
    EXPECT_EQ(Model.GetCurrentNavBlock()->NavigationChain().size(), 2u);
    Run(NavigationInstantChangePoint{Gym});
    // No entry serves Gym, so the point stays, though a change from Travel to itself is reported.
    EXPECT_EQ(Changes(), "Custom Travel>Travel") << "no jump leads there";
    Run(NavigationActivateBlock{NavigationBlockType::Menu});
    Run(NavigationHome{});
    EXPECT_EQ(Changes(), "Custom Menu>MainScreen");
    // Going home has closed the menu as well; only one block is still active.
    EXPECT_EQ((ecs::Query<ecs::Inc<Active>>(World).Count()), 1u);
    Run(NavigationActivateBlock{NavigationBlockType::Menu});
    Run(NavigationInstantChangePoint{Travel});
    EXPECT_EQ(Model.GetCurrentNavPoint()->Type, Travel) << "a jump leaves a menu that has no such place";
    Run(NavigationDeactivateAllBlocks{});
    EXPECT_FALSE(Model.GetCurrentNavPoint());
    // With every block inactive, a tap on a point made by hand has nothing to act on.
    auto lost = std::make_shared<NavigationPoint>(NavigationPoint{Gym, Root});
    Run(NavigationPointClick{lost});
    EXPECT_EQ(Changes(), "");
}

TEST_F(TransitionTest, TheJumpToMyPlaceFindsTheScreenOfMySchool) {
    struct School : Entry, IEducationScreen {
        // The member function EducationType hides the type of that name inside this class, hence
        // the leading colons.
        School(::EducationType type) : Entry({CurrentOccupationScreen}), Kind(type) {}
        ::EducationType Kind;
        ::EducationType EducationType() const override { return Kind; }
    };
    // Serves the same type as the school and is registered before it, so a jump to the first entry
    // of that type would end here.
    auto work = Serve({CurrentOccupationScreen});
    auto law = std::make_shared<School>(EducationType::LawSchool);
    NavigationUtils::RegisterElement(Blocks, NavigationBlockType::Main, law.get());
    auto character = std::make_shared<Character>("me", WorldDate(), nullptr, nullptr, 0);
    World.Post(CharacterComponent{"world", character});

    // The occupation is set before the run, since the jump chooses the screen by it.
    auto attend = [&](EducationType type) {
        character->CurrentOccupation = std::make_shared<EducationService>("school", type, 0.f);
        Run(NavigationInstantChangePoint{CurrentOccupationScreen});
    };
    attend(EducationType::MiddleSchool);
    // No screen serves a middle school, and the jump does not fall back on `work`.
    EXPECT_EQ(Changes(), "");
    attend(EducationType::LawSchool);
    EXPECT_EQ(Changes(), "Custom MainScreen>CurrentOccupationScreen");
    EXPECT_EQ(Model.GetCurrentNavPoint()->Element, law);
    character->CurrentOccupation = std::make_shared<OrphanageService>("home");
    Run(NavigationInstantChangePoint{CurrentOccupationScreen});
    // The occupation is now an orphanage, so the jump leads to the entry that is no education
    // screen.
    EXPECT_EQ(Model.GetCurrentNavPoint()->Element, work);
}

} // namespace
