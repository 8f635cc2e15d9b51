/*
 * Lives a simulated life with the scenario switched on and counts its steps, then checks that the
 * scenario is absent without the switch. A separate test reads a VariableStorage from JSON,
 * changes it and writes it back.
 */
#include "engine/Json.h"
#include "game/core/VariableStorage.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/ui/facade/Model.h"
#include "support/bot/Player.h"

#include <gtest/gtest.h>

namespace {

/// Its watch fails the life when a step comes out of turn, twice or not at all.
TEST(Scenario, IsWalkedThroughRestartsInALifeWithItsSwitch) {
    bot::Habit habit = bot::Habit::Plain();
    for (const char* name : {"only-age", "scenario"}) bot::Switches().at(name).Apply(habit);
    bot::AlsoPrepare(habit, [] { SettingsProvider::Get<CommonSettings>().MaxAutoActivityChance = true; });
    // Wraps the plain yearly habit. Parents are made 20 years old and healthy before it runs, in
    // every year of the life.
    habit.EachYear = [wait = habit.EachYear](bot::Player& player) {
        for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities())
            if (Npc& npc = *entity.At<Components::NpcComponent>().Npc; npc.IsParent()) { // they must live to see it
                npc.BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(20);
                npc.Parameters->Get(ParameterType::Health)->Set(100);
            }
        wait(player);
        // Failing on purpose is how the life is stopped at 34, so the first failure in the report
        // must be this one.
        if (player.Me().AgeInYears() == 34) player.Fail("enough");
    };
    bot::Report report = bot::Player(1, habit).Live();
    EXPECT_NE(report.Failures.at(0).find("enough"), std::string::npos) << report.Failures[0];
    // Counts distinct steps, and the loop then demands that each was reached exactly once.
    ASSERT_EQ(report.Reached["scenario_step"].size(), 34u);
    for (const auto& [step, count] : report.Reached["scenario_step"]) EXPECT_EQ(count, 1) << step;
}

TEST(Scenario, DoesNotExistWithoutItsSwitch) {
    HeadlessGame game;
    EXPECT_FALSE(TriggeredInteractivity::ConfigurationSet::GetById("SC_FBI_10001"));
}

TEST(VariableStorage, ReadsBackWhatWasSetLastAndTheFirstOfADoubleName) {
    auto storage = json::Read<VariableStorage>(
        R"({"_floatList": [{"Key": "a", "Value": 1}, {"Key": "a", "Value": 2}], "StringFormatArgs": ["x"]})");
    storage.RestoreCollections();
    // Of two entries with the same key the first wins, and a string that was never set reads as
    // empty.
    EXPECT_EQ(storage.GetFloat("a"), 1);
    EXPECT_EQ(storage.GetString("a"), "");
    storage.SetFloat("a", 3);
    storage.SetString("a", "b");
    // Setting the float leaves a single entry for the key, and the format arguments come through
    // unchanged.
    EXPECT_EQ(json::Write(storage), R"({"_floatList":[{"Key":"a","Value":3}],"_stringList":[{"Key":"a","Value":"b"}],)"
                                    R"("StringFormatArgs":["x"]})");
}

} // namespace
