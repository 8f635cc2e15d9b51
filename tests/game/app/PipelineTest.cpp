/*
 * Checks the tables from which a frame's pipeline is built. Flatten turns the nested groups below
 * Root into one list; the tests compare places in that list, look up in it what the catalog has
 * registered, and build real groups from the tables. A leading '@' names a group, a leading '-'
 * the removal of a one-frame component.
 */
#include "game/app/Pipeline.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"

#include <gtest/gtest.h>

#include <set>

namespace {

/// Every member in the order in which a frame reaches it.
void Flatten(const std::string& group, std::vector<std::string>& order) {
    // The whole table is scanned for each group, so rows that share a name are joined in table
    // order and an unknown group adds nothing. A group must not contain itself, even through
    // others, or the recursion has no end.
    for (const Pipeline::Row& row : Pipeline::Rows()) {
        if (row.Name != group) continue;
        for (const std::string& member : row.Members) {
            if (member[0] == '@')
                Flatten(member.substr(1), order);
            else
                order.push_back(member);
        }
    }
}

TEST(Pipeline, HoldsItsOrder) {
    std::vector<std::string> order;
    Flatten("Root", order);
    // The search below finds the first place only, so names must be unique before places are
    // compared.
    EXPECT_EQ(std::set(order.begin(), order.end()).size(), order.size()) << "nothing stands twice";

    auto place = [&](const std::string& name) { return std::find(order.begin(), order.end(), name) - order.begin(); };
    for (auto [earlier, later] : {std::pair{"SaveData", "GameInit"},
                                  {"GameInit", "NavigationElementsSingle"},
                                  {"SaveData", "WorldCycle"},
                                  {"WorldCycle", "HealthSystem"},
                                  {"-OccupationChanged", "OccupationChanging"},
                                  {"NpcCommunicationSuckUp", "-FinishNpcCommunicationEvent"},
                                  {"-WorldLoaded", "WorldCreationSystem"},
                                  {"DefaultDestroySystem", "Screens"},
                                  {"PopupDisplaySystem", "-ShowPopup"},
                                  {"TutorialSystem", "-StartPlaying"}})
        EXPECT_LT(place(earlier), place(later)) << earlier << " comes before " << later;
    EXPECT_EQ(order.back(), "-PopupSliderValueChanged");
}

TEST(Pipeline, EverySystemThatRegistersHasItsPlace) {
    std::vector<std::string> order;
    Flatten("Root", order);
    std::set<std::string> known(order.begin(), order.end());
    // From the main table a name counts only if Root reaches it; in these two tables each member
    // counts, whatever group it stands in.
    for (const Pipeline::Row& row : Pipeline::IslandRows()) known.insert(row.Members.begin(), row.Members.end());
    for (const Pipeline::Row& row : Pipeline::DatingRows()) known.insert(row.Members.begin(), row.Members.end());
    for (const auto& [name, factory] : ecs::Catalog::Instance().Systems())
        EXPECT_TRUE(known.count(name)) << name << " would never run";
    for (const auto& [name, type] : ecs::Catalog::Instance().OneFrames())
        EXPECT_TRUE(known.count("-" + name)) << name << " would never be removed";
}

TEST(Pipeline, EveryNameOfEveryTableIsAnswered) {
    engine::Runtime fresh;
    Pipeline::Standing standing;
    // These names are handed in ready-made. Plain systems will do, since the groups are built here
    // and not run.
    for (const char* name : {"Vitora.Model", "AdventureModel", "DatingSimModel"})
        standing[name] = std::make_shared<ecs::System>();
    ecs::World world;
    for (const Pipeline::Table& table : {Pipeline::Rows(), Pipeline::IslandRows(), Pipeline::DatingRows()})
        EXPECT_NO_THROW(Pipeline::BuildGroups(table, world, standing));
    // One system and one removal, so both kinds of lookup must throw on an unknown name instead of
    // leaving a gap.
    for (const char* mistyped : {"WorldCircle", "-NextWorldDate"})
        EXPECT_THROW(Pipeline::BuildGroups({{"Root", {mistyped}}}, world), std::logic_error) << mistyped;
}

} // namespace
