#include "game/health/HealthSystem.h"
#include "game/app/config/ServerConfig.h"

#include <gtest/gtest.h>

namespace {

TEST(DeathChance, AddsTheYearsAndTheHealth) {
    engine::Runtime fresh;
    auto& table = ServerConfig::Instance().Data.Config.DeathChancesList;
    table = {{60, {{20, 5}, {100, 2}}, 0.5f}, {30, {}, 0.1f}}; // sorted by age when it is asked
    struct Case {
        float Age, Health, Chance;
    };
    for (Case one : {Case{40, 50, 10}, Case{40, 20, 13}, Case{30, 50, 3}, Case{0, 50, 0}, Case{61, 50, 18}})
        EXPECT_FLOAT_EQ(HealthSystem::DeathChance(one.Age, one.Health), one.Chance) << "at " << one.Age;
    HealthSystem::SetRandomDeathDisableYears(1);
    EXPECT_EQ(HealthSystem::DeathChance(61, 1), 0) << "after a trip through time nobody dies by chance";
}

} // namespace
