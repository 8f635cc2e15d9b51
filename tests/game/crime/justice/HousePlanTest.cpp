/*
 * Turns strings of map symbols into the JSON a house plan is read from and checks the tiles,
 * agents and errors that come out. ReadPlan feeds the preset factory, with its parse checks on or
 * off, and one plan goes on into a map model. The remaining tests read the difficulties from the
 * settings and drive a resident's speed and the timer.
 */
#include "engine/Runtime.h"
#include "game/crime/burglary/BurglaryMazeSettings.h"
#include "game/crime/burglary/MazeModels.h"

#include <gtest/gtest.h>

namespace {

namespace Maze = Systems::Activities::Burglary;
using Tiles = std::vector<Maze::Tile>;

/// These cells come first; the rest is neither floor nor wall.
Maze::MapPreset ReadPlan(std::string cells, bool checks, std::size_t count = 121) {
    // The plan is 11 cells wide and counted from {1, 1}: index 10 is {11, 1}, index 11 is {1, 2}.
    cells.resize(count, '?');
    std::string items;
    for (char cell : cells) items += std::string(items.empty() ? "\"" : ",\"") + cell + "\"";
    return Maze::JsonMapPresetFactory{"plan", checks}.Read("{\"Items\": [" + items + "]}");
}

TEST(HousePlans, EveryShippedOneReadsWithTheChecksOn) {
    engine::Runtime fresh;
    const auto& maze = SettingsProvider::Get<BurglaryMazeSettings>();
    const auto& levels = maze.Difficulties;
    ASSERT_EQ(levels.size(), 3u);
    for (const Maze::Difficulty& level : levels) {
        // With the checks off a broken plan is read without an error, so the flag is asserted
        // before Preset() is used.
        ASSERT_TRUE(level.MapPresets.at(0)._enableParseDebug);
        EXPECT_EQ(std::ssize(level.MapPresets[0].Preset().Npc), level.NpcCount.Max);
        for (const auto& resident : level.Npcs) EXPECT_NE(maze.GetLocalization(resident.NameKey), "");
        for (const auto& victim : level.BurglaryVictims) EXPECT_NE(maze.GetLocalization(victim.VictimNameKey), "");
    }
    EXPECT_EQ(BurglaryMazeSettings().GetLocalization("activity_title"), "activity_title");
}

TEST(HousePlans, EverySymbolHasItsPlace) {
    Maze::MapPreset plan = ReadPlan("#+$@u^v><? "
                                    "#",
                                    true);
    EXPECT_EQ(plan.Walls, (Tiles{{1, 1}, {1, 2}}));
    // The 'u' is floor at {5, 1} and adds the exit above it at {5, 0}; the '?' at {10, 1} gives no
    // tile.
    EXPECT_EQ(plan.Floors, (Tiles{{2, 1}, {3, 1}, {4, 1}, {5, 1}, {5, 0}, {6, 1}, {7, 1}, {8, 1}, {9, 1}, {11, 1}}));
    EXPECT_EQ((Tiles{plan.Loot.at(0), plan.RichLoot.at(0), plan.Pacman, plan.Exit}),
              (Tiles{{2, 1}, {3, 1}, {4, 1}, {5, 0}}));
    for (std::size_t i = 0; i < 4; ++i) EXPECT_EQ(plan.Npc.at(i).Direction, Maze::DirectionUtil::All()[i]);

    Maze::MapModel map(plan);
    map.AddAgent({2, 1});
    // The second argument says whether agents block a cell too; walls block either way.
    EXPECT_FALSE(map.IsFree({1, 1}, false) || map.IsFree({2, 1}, true));
    EXPECT_TRUE(map.IsFree({2, 1}, false));
    map.RemoveAgent({2, 1});
    EXPECT_TRUE(map.IsFree({2, 1}, true));
}

TEST(HousePlans, BrokenOnesFailOnlyWithTheChecksOn) {
    struct Case {
        std::string Cells, Found;
        Maze::Tile Burglar, Exit;
    };
    // The last mark of a kind wins, and a missing one stays {-1, -1}. The player is reported
    // before the exit when both are missing.
    for (const Case& it : std::vector<Case>{{"@@d", "2 PLAYER", {2, 1}, {3, 2}},
                                            {"@lr", "2 EXIT", {1, 1}, {4, 1}},
                                            {"l", "0 PLAYER", {-1, -1}, {0, 1}},
                                            {"@", "0 EXIT", {1, 1}, {-1, -1}},
                                            {"", "0 PLAYER", {-1, -1}, {-1, -1}}}) {
        Maze::MapPreset plan = ReadPlan(it.Cells, false);
        EXPECT_EQ((Tiles{plan.Pacman, plan.Exit}), (Tiles{it.Burglar, it.Exit})) << it.Cells;
        try {
            ReadPlan(it.Cells, true);
            ADD_FAILURE() << it.Cells;
        } catch (const std::runtime_error& error) {
            EXPECT_EQ(error.what(), "UNVALID MAP PARSE, FOUND " + it.Found + " POSITIONS, PLEASE CHECK MAP PRESET");
        }
    }
    // A wrong number of cells throws even with the checks off.
    EXPECT_ANY_THROW(ReadPlan("@u", false, 120));
    EXPECT_ANY_THROW(Maze::JsonMapPresetFactory().Read("{}"));
}

TEST(HousePlans, ResidentsSpeedUpAndTheTimerFiresOnceAFrame) {
    Maze::NpcModel owner(2, 1.5f, nullptr);
    owner.MultiplySpeed();
    EXPECT_FLOAT_EQ(owner.MultiplySpeed(), 4.5f);

    Maze::Timer timer;
    std::vector<int> fired;
    int frame = 0;
    auto listening = timer.Callback.Subscribe([&] { fired.push_back(frame); });
    timer.Update(100);
    timer.Setup(1, 3);
    // With Setup(1, 3) the sum reaches 1 in frame 2. The 9 seconds of frame 3 fire once and leave
    // nothing over, so 0.75 is too little in frame 4. Frame 5 is the third and last firing.
    for (float seconds : {0.5f, 0.5f, 9.f, 0.75f, 0.25f, 9.f}) {
        ++frame;
        timer.Update(seconds);
    }
    timer.Setup(1, 1);
    timer.Stop();
    timer.Update(100);
    EXPECT_EQ(fired, (std::vector{2, 3, 5}));
}

} // namespace
