/*
 * Starts a play-time counter one second short of five minutes and steps the loop by hand. The
 * total must run even while no mode is on, each mode's sum must take only the seconds for which
 * that mode was on, and an event must go out at each round sum passed.
 */
#include "game/services/InGameTimer.h"

#include "engine/time/Loop.h"
#include "game/core/AnalyticsManager.h"
#include "game/save/GlobalSaveData.h"
#include "game/save/SaveDataManager.h"
#include "support/MemoryDisk.h"

#include <gtest/gtest.h>

using engine::Single;

namespace {

TEST(InGameTimer, CountsTheModeThatIsOnAndTellsOfRoundSums) {
    engine::Runtime fresh;
    fresh.Provide<engine::Disk>(std::make_shared<engine::MemoryDisk>());
    std::vector<std::string> events;
    Single<engine::Analytics>().OnEvent = [&](auto& name, auto&) { events.push_back(name); };
    auto& sums = Single<SaveDataManager>().GetSaveData<Save::GlobalSaveData>();
    sums.TotalPlaytimeInSeconds = 299;
    InGameTimer::Initialize();
    InGameTimer& timer = *InGameTimer::Instance();
    auto pass = [](double seconds) { Single<engine::Loop>().Advance(seconds); };
    pass(2);
    EXPECT_EQ(events, std::vector<std::string>{"Playtime5Min"});
    timer.ActivateCounter(InGameTimer::GameType::Vitora);
    pass(2);
    timer.ActivateCounter(InGameTimer::GameType::Adventure);
    timer.DeactivateCounter(InGameTimer::GameType::Vitora);
    // This one step takes the total from 303 to 1203, past 600, 900 and 1200, so three events must
    // come from it, in rising order.
    pass(900);
    EXPECT_EQ(events, (std::vector<std::string>{"Playtime5Min", "Playtime10Min", "Playtime15Min", "Playtime20Min"}));
    EXPECT_EQ(sums.VitoraPlaytimeInSeconds, 2);
    EXPECT_EQ(sums.AdventurePlaytimeInSeconds, 900);
    EXPECT_EQ(sums.TotalPlaytimeInSeconds, 1203);
}

} // namespace
