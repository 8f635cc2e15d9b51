/*
 * Builds a small world around one navigation list and checks which people get a row there, what
 * the row says and what a tap on it does. Open sets up the list, its systems and the player, Add
 * then posts people one at a time, and Titles reads back what the block would show. The fixture's
 * clock stands at year 100, so birth dates decide ages. Each test opens its list before it adds
 * people, so the rows have to follow changes in the world and not just its state at the start.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/Organization.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ShowPopup.h"

#include <gtest/gtest.h>

using namespace Components;
using Type = NavigationElementType;

namespace {

struct PeopleListsTest : testing::Test {
    engine::Runtime Fresh;
    WorldDateModule Clock{WorldDate::FromYears(100)};
    // Declared before Systems and Filters because both take it in their initializers, and members
    // are made in the order of declaration.
    ecs::World World;
    ecs::Group Systems{World};
    std::shared_ptr<const NpcFilters> Filters =
        std::make_shared<const NpcFilters>(World, std::make_shared<::Tracker>());
    std::shared_ptr<::Character> Character =
        std::make_shared<::Character>("me", WorldDate::FromYears(70), nullptr, nullptr, 0);

    /// Shows the world's entries below `list`.
    std::shared_ptr<NavigationBlock> Open(Type list) {
        auto block = std::make_shared<NavigationBlock>(
            NavigationBlockType::Main, list,
            NavigationElementsSet{{{list, {Type::NpcScreen, Type::DeadNpcDirectory, Type::DeadNpcScreen}}}});
        block->RegisterElement(std::make_shared<NavigationElementWrapper<>>(std::set{list}));
        World.Post(BlockComponent{block}).Put(Active{});
        for (const char* name :
             {"NavigationElementsNpc", "NavigationElementsDeadNpc", "NavigationElementsDeadNpcButton"})
            Systems.Add((*ecs::Catalog::Instance().FindSystem(name))(), name);
        // The block and the three systems are in place by now, while the player and the NPCs are
        // still to come, so the systems meet them as newcomers.
        Systems.Init();
        block->ToRootPoint();
        ecs::Entity me = World.Post(CharacterComponent{"w", Character});
        me.Put(PersonComponent{"w", Character});
        return block;
    }
    // The age becomes a birth date against the fixture's clock: 17 gives a birth in year 83, the
    // default 30 one in year 70.
    std::shared_ptr<::Npc> Add(const std::string& name, int age = 30) {
        auto npc = std::make_shared<::Npc>(name, WorldDate::FromYears(100 - age), nullptr, nullptr, 0);
        npc->Parameters->Add(ParameterType::Relationship, std::make_shared<Parameter>(40.f, 0.f, 100.f));
        npc->FirstName = name;
        npc->LastName = "Lee";
        npc->Filters = Filters;
        // Overwritten by each call, so a test has to use the handle, or copy it, before it adds
        // somebody else.
        Entity = World.Post(NpcComponent{"w", npc});
        Entity.Put(PersonComponent{"w", npc});
        return npc;
    }
    ecs::Entity Entity; ///< of the NPC made last
};

// A separator follows each title, the last one too: one row gives "ann Lee, " and an empty list
// gives "".
std::string Titles(const NavigationBlock& block) {
    std::string titles;
    for (const auto& point : block.GetPointsToDisplay()) titles += point->GetButtonData().Title + ", ";
    return titles;
}

TEST_F(PeopleListsTest, ShowRelativesAndFriends) {
    auto block = Open(Type::RelationshipsScreen);
    Add("stranger");
    auto friendly = Add("ann");
    friendly->SetPersonalRelationship(PersonalRelationshipType::Friend);
    ecs::Entity entity = Entity;
    EXPECT_EQ(Titles(*block), "ann Lee, ");
    // Held past the destruction of the NPC below, to tap a row whose person is gone.
    auto row = block->GetPointsToDisplay()[0];
    auto data = row->GetButtonData();
    EXPECT_EQ(data.Description, "Friend");
    ASSERT_EQ(data.SliderViewData.size(), 2u);
    // Add sets the relationship to 40 on a scale from 0 to 100, which the slider shows as a
    // fraction.
    EXPECT_FLOAT_EQ(data.SliderViewData[0].Value, 0.4f);
    EXPECT_TRUE(row->Element->OnClick(Type::NpcScreen));
    entity.Destroy();
    EXPECT_EQ(Titles(*block), "");
    EXPECT_FALSE(row->Element->OnClick(Type::NpcScreen)) << "a row that somebody still holds is harmless";
}

TEST_F(PeopleListsTest, TeachersAreCalledByTheirSubject) {
    auto block = Open(Type::ColleaguesDirectory);
    Add("stranger");
    Add("bob");
    // Entity is bob here, the last one added. He becomes a teacher only after he was posted, and
    // the list has to notice.
    Entity.Put(TeacherComponent{"music"});
    EXPECT_EQ(Titles(*block), "Mr Lee <i>(music)</i>, ");
}

TEST_F(PeopleListsTest, RomanceIsForAdultsAndStaysInItsList) {
    auto block = Open(Type::Picnic);
    Add("ann")->SetPersonalRelationship(PersonalRelationshipType::Friend);
    // A friend just as ann is, so only the age of 17 can keep kim out.
    Add("kim", 17)->SetPersonalRelationship(PersonalRelationshipType::Friend);
    EXPECT_EQ(Titles(*block), "ann Lee, ");
    EXPECT_FALSE(block->GetPointsToDisplay()[0]->Element->OnClick(Type::NpcScreen));
}

TEST_F(PeopleListsTest, TheDeadAreRemembered) {
    auto block = Open(Type::DeadNpcDirectory);
    DeadNpcComponent dead;
    dead.FirstName = "Ann", dead.LastName = "Lee", dead.DeathAge = 80, dead.DeathReason = "Old age.";
    World.Post(dead);
    // Taken once and asked twice: the same element must change its answer when a relative is
    // posted after it was fetched.
    auto elements = block->GetElements(Type::DeadNpcDirectory);
    EXPECT_FALSE(elements.back()->CanDisplay(Type::DeadNpcDirectory));
    dead.FamilyRelationship = FamilyRelationshipType::Parent;
    World.Post(dead);
    EXPECT_TRUE(elements.back()->CanDisplay(Type::DeadNpcDirectory));

    ecs::Query<ecs::Inc<ShowPopup>> popups(World);
    auto happiness = std::make_shared<Parameter>(50.f, 0.f, 100.f);
    Character->Parameters->Add(ParameterType::Happiness, happiness);
    for (const auto& point : block->GetPointsToDisplay())
        if (point->Type == Type::DeadNpcScreen) {
            EXPECT_EQ(point->GetButtonData().Title, "Ann Lee");
            EXPECT_FALSE(point->Element->OnClick(Type::DeadNpcScreen));
        }
    // The count also proves that the loop met a matching row. Without one, its expectations would
    // never have run.
    ASSERT_EQ(popups.Count(), 1u) << "only who was close has a row";
    EXPECT_TRUE(LocalizationProvider::Missed().empty()) << *LocalizationProvider::Missed().begin();
}

} // namespace
