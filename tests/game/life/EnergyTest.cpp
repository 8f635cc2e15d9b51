/*
 * Checks the energy store in a headless game. The first start fills it to MaxEnergy, a year may
 * pass on whatever is left and brings it down to 0, and game time then refills it up to the same
 * limit. `saved` refers to the live save data, so every check reads the value of that moment.
 */
#include "game/life/main/Energy.h"
#include "engine/time/Loop.h"
#include "game/model/WorldDateModule.h"
#include "game/save/EnergySaveData.h"
#include "game/services/ServerConfig.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "support/HeadlessGame.h"

#include <gtest/gtest.h>

namespace {

TEST(Energy, NeverHoldsAYearBackAndStillCounts) {
    HeadlessGame game;
    const EnergySaveData& saved = *Vitora::Application::EnergySaveData();
    float most = ServerConfig::Instance().Data.Config.MaxEnergy;
    EXPECT_EQ(saved.Energy, most) << "the first start gives all of it";
    EXPECT_TRUE(saved.UserFirstLaunchVerified);
    EXPECT_FALSE(saved.UnlimitedForOldUser) << "nobody was here before";
    game.NewLife();
    game.Pass(1);
    // Sending only posts the request; the one Advance lets the systems answer it. No further time
    // passes before the check, so the refill cannot hide the 0.
    Vitora::Model::Instance().Send(Components::NextWorldDateIteration{});
    engine::Single<engine::Loop>().Advance();
    EXPECT_EQ(saved.Energy, 0);
    EXPECT_TRUE(EnergyState::Current().UnlimitedEnabled);
    game.Pass(0.2);
    EXPECT_GT(saved.Energy, 0);
    game.Pass(10);
    EXPECT_EQ(saved.Energy, most) << "and not more";
    EXPECT_EQ(Vitora::Model::Instance().GetEntities<Components::EnergyStateComponent>().size(), 1u);
}

} // namespace
