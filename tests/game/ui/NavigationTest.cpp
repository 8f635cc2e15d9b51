/*
 * Tests the navigation tree at three levels: a single block, the helpers that look blocks up in a
 * world, and the real settings of the game. The block tests register entries whose flags say
 * whether they are shown, enabled or opened, then tap, jump and step back and compare the chain of
 * points from the root to the current one. The last two tests go through the catalog and the
 * settings, so an entry that lacks its place, picture or words fails there.
 */
#include "support/Menus.h"

#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"

#include <gtest/gtest.h>

using namespace Components;
using enum NavigationElementType;

namespace {

// Makes a point by hand, so a test can tap an entry without first finding it in the list.
std::shared_ptr<NavigationPoint> Point(const std::shared_ptr<INavigationElement>& element, NavigationElementType type) {
    return std::make_shared<NavigationPoint>(NavigationPoint{type, element});
}

std::vector<NavigationElementType> TypesOf(const NavigationPoints& points) {
    std::vector<NavigationElementType> types;
    for (const auto& point : points) types.push_back(point->Type);
    return types;
}

struct BlockTest : testing::Test {
    engine::Runtime Fresh;
    // The main screen lists Travel, Gym and Art, and Travel lists Hike and Cruise. These are only
    // the types allowed; what is really listed depends on the entries registered.
    NavigationBlock Block{
        NavigationBlockType::Main, MainScreen,
        NavigationElementsSet{{{MainScreen, {Travel, Gym, Art}}, {Travel, {Hike, Cruise}}, {Gym, {}}}}};
    // Add registers in Block while the members are being initialised, so Block must be declared
    // above these two.
    std::shared_ptr<Entry> Root = Add({MainScreen}), TravelEntry = Add({Travel});

    // The caller keeps the entry in order to change its flags after it is registered.
    std::shared_ptr<Entry> Add(std::set<NavigationElementType> types) {
        auto entry = std::make_shared<Entry>(std::move(types));
        Block.RegisterElement(entry);
        return entry;
    }
};

TEST_F(BlockTest, ListsWhatIsShownInTheOrderOfTheSettings) {
    // Registered first and still listed last, since the order comes from the children of the main
    // screen: Travel, Gym, Art.
    auto hidden = Add({Art});
    auto gyms = Add({Gym});
    auto second = Add({Gym});
    hidden->Shown = false;
    Block.ToRootPoint();
    EXPECT_EQ(TypesOf(Block.GetPointsToDisplay()), (std::vector{Travel, Gym, Gym}));
    // Takes out only this entry; the other one of the same type stays in the list.
    Block.RemoveElement(*second);
    hidden->Shown = true;
    EXPECT_EQ(TypesOf(Block.GetPointsToDisplay()), (std::vector{Travel, Gym, Art}));
}

TEST_F(BlockTest, ATapMovesOnlyWhereSomethingCanBeShown) {
    Block.ToRootPoint();
    auto travel = Point(TravelEntry, Travel);
    // The settings allow Hike and Cruise under Travel, but no entry serves them yet.
    EXPECT_FALSE(Block.HandlePointClick(travel)) << "nothing is listed below it";
    TravelEntry->Bare = true;
    EXPECT_TRUE(Block.HandlePointClick(travel));
    // Back to the root, so that the next tap starts from the same place.
    Block.ToPreviousPoint();
    TravelEntry->Bare = false;
    Add({Hike});
    TravelEntry->Opens = false;
    EXPECT_FALSE(Block.HandlePointClick(travel)) << "its feature refuses";
    TravelEntry->Opens = true;
    EXPECT_TRUE(Block.HandlePointClick(travel));
    // The refused taps have left nothing behind in the chain.
    EXPECT_EQ(TypesOf(Block.NavigationChain()), (std::vector{MainScreen, Travel}));
}

TEST_F(BlockTest, StepsBackToTheSamePointAndOutOfTheRoot) {
    Add({Hike});
    Block.ToRootPoint();
    auto root = Block.CurrentPoint();
    // The comparison below is of pointers: stepping back gives the very same point, and so its
    // scroll offset survives.
    root->ScrollOffset = 300;
    Block.HandlePointClick(Point(TravelEntry, Travel));
    Block.ToPreviousPoint();
    EXPECT_EQ(Block.CurrentPoint(), root);
    EXPECT_EQ(Block.NavigationChain().size(), 1u);
    Block.ToPreviousPoint();
    EXPECT_TRUE(Block.IsEmptyChain());
    // The chain is empty now, but the root is still given as the current point.
    EXPECT_EQ(Block.CurrentPoint(), root);
}

TEST_F(BlockTest, JumpsToTheFirstWhoServesAType) {
    // No entry serves Hike so far, and the block has nothing to jump to.
    EXPECT_THROW(Block.ToFirstPointOfType(Hike), std::out_of_range);
    auto hike = Add({Hike});
    hike->Shown = false;
    Block.ToFirstPointOfType(Hike);
    // The jump begins with the root and goes straight to Hike; Travel, its parent in the settings,
    // is not put in between.
    EXPECT_EQ(TypesOf(Block.NavigationChain()), (std::vector{MainScreen, Hike})) << "hidden or not";
    Block.RemoveElement(*hike);
    // The entry is removed, yet this does not throw as the first call did: the chain still ends in
    // a Hike point.
    Block.ToFirstPointOfType(Hike);
    EXPECT_EQ(Block.CurrentPoint()->Type, Hike);
    EXPECT_THROW(Block.ToPoint(nullptr, TransitionType::Out), std::invalid_argument);
}

TEST(Navigation, AFeatureBuildsItsButtonOnWhatTheSettingsHave) {
    engine::Runtime fresh;
    ecs::World world;
    const auto* set = SettingsProvider::Get<NavigationSettings>().TryGetSet(NavigationBlockType::Main);
    ASSERT_TRUE(set);
    world.Post(BlockComponent{std::make_shared<NavigationBlock>(set->BlockType, set->RootElementType, set->Set)});
    NavigationUtils::Blocks blocks(world);

    // Not registered in the block: the words and the icon come from the settings, the disabled
    // state from the entry handed in.
    Entry gym({Gym});
    gym.Enabled = false;
    auto data = NavigationUtils::GetElementButtonData(blocks, NavigationBlockType::Main, Gym, &gym);
    EXPECT_EQ(data.Title, "Gym");
    EXPECT_EQ(data.Icon, "🏋️");
    EXPECT_TRUE(data.DisableState);
    // This world holds no Menu block, and the answer is then empty data instead of an error.
    EXPECT_EQ(NavigationUtils::GetElementButtonData(blocks, NavigationBlockType::Menu, Gym, &gym).Title, "");
}

// Empty types that serve only to tell entities apart.
struct Marked {};
struct Unmarked {};

TEST(Navigation, TheWayKnowsWhoseScreenItLeadsThrough) {
    engine::Runtime fresh;
    ecs::World world;
    auto block = std::make_shared<NavigationBlock>(NavigationBlockType::Main, MainScreen, NavigationElementsSet{});
    ecs::Entity home = world.Post(BlockComponent{block});
    // The search below goes through active blocks, so the block needs this mark.
    home.Put(Active{0});
    NavigationUtils::ActiveBlocks active(world);

    ecs::Entity first = world.Post(Marked{}), second = world.Post(Marked{});
    // The chain becomes unmarked, first, second.
    for (ecs::Entity entity : {world.Post(Unmarked{}), first, second})
        block->ToPoint(Point(std::make_shared<EntityElement>(std::set{NpcScreen}, entity), NpcScreen),
                       TransitionType::In);
    // Two marked entities are in the chain and the earlier one is the answer; `second` belongs to
    // the current point, as the last check shows.
    EXPECT_EQ(NavigationUtils::GetLastEntityInChain<Marked>(active, NavigationBlockType::Main), first);
    EXPECT_FALSE(NavigationUtils::GetLastEntityInChain<Marked>(active, NavigationBlockType::Menu));
    EXPECT_EQ(NavigationUtils::EntityOf(*block->CurrentPoint()), second);
}

TEST(Navigation, AWrapperWithoutActionsIsNeverShown) {
    engine::Runtime fresh;
    EntityElement bare({NpcScreen}, {});
    EXPECT_FALSE(bare.CanDisplay(NpcScreen) || bare.IsEnable(NpcScreen) || bare.OnClick(NpcScreen));
    // Nothing at all for a type it serves but has no action for; the next line shows the
    // difference for a type it does not serve.
    EXPECT_FALSE(bare.GetButtonData(NpcScreen));
    EXPECT_TRUE(bare.GetButtonData(Gym)) << "empty data for what it does not serve";
    // One action is enough to be displayed, but only for the types it serves.
    bare.CanDisplayAction = [](ecs::Entity, NavigationElementType) { return true; };
    EXPECT_TRUE(bare.CanDisplay(NpcScreen));
    EXPECT_FALSE(bare.CanDisplay(Gym));
}

/// What a feature serves can be reached: a menu lists it or begins with it.
TEST(Navigation, EveryServedEntryHasItsPlace) {
    engine::Runtime fresh;
    // Roots count as well, because a menu begins with them though no list may contain them.
    std::set<NavigationElementType> listed;
    for (const NavigationSet& set : SettingsProvider::Get<NavigationSettings>().Sets) {
        listed.insert(set.RootElementType);
        for (const NavigationElementSettings& element : set.Set.NavigationElementsSettings)
            for (NavigationElementType child : element.PossibleChilds()) listed.insert(child);
    }
    int served = 0;
    for (const auto& [name, make] : ecs::Catalog::Instance().Systems())
        if (auto element = std::dynamic_pointer_cast<INavigationElement>(make()))
            for (NavigationElementType type : element->Types()) {
                EXPECT_TRUE(listed.contains(type)) << name << " serves " << reflect::NameOf(type);
                ++served;
            }
    // Guards the loop itself: with no elements found, the checks above would never run and the
    // test would pass.
    EXPECT_GT(served, 20);
}

/// Every type that a menu can list has its picture and its words.
TEST(Navigation, EveryEntryHasAPictureAndWords) {
    engine::Runtime fresh;
    const auto& settings = SettingsProvider::Get<NavigationSettings>();
    for (const NavigationSet& set : settings.Sets) {
        EXPECT_TRUE(set.Set.Find(set.RootElementType));
        for (const NavigationElementSettings& element : set.Set.NavigationElementsSettings) {
            // Compares addresses: if a type stands twice in one set, Find can return only one of
            // the two, and the other fails.
            EXPECT_EQ(set.Set.Find(element.Type()), &element) << element.TypeStr() << " stands there twice";
            EXPECT_NE(element.Icon(), "") << element.TypeStr();
            if (set.BlockType != NavigationBlockType::AdventureMain) { // the island has words of its own
                for (const char* key : {"nav_title_id_", "nav_descr_id_"})
                    EXPECT_TRUE(LocalizationProvider::Has({}, key + element.TypeStr())) << key << element.TypeStr();
            }
            for (NavigationElementType child : element.PossibleChilds())
                EXPECT_TRUE(set.Set.Find(child)) << element.TypeStr() << " lists " << reflect::NameOf(child);
        }
    }
}

} // namespace
