/*
 * Runs the yearly change of employers' wealth alone, in a world of its own without a character.
 * Each call makes one organization, scripts the random draw, announces a new year and returns the
 * wealth that results.
 */
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/career/OrganizationComponents.h"
#include "game/model/WorldDateModule.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

TEST(OrganizationProgress, YearsMakeEmployersRicherOrPoorerButWakeNoBankrupt) {
    engine::Runtime fresh;
    ecs::World world;
    ecs::Group pipeline(world);
    pipeline.Add((*ecs::Catalog::Instance().FindSystem("OrganizationProgressSystem"))());
    // Stands after the system, so the system sees the event once and the second run finds none.
    pipeline.RemoveHere<Events::NextWorldDateIteration>();
    pipeline.Init();
    auto wealthAfterYear = [&](float before, float chance) {
        ecs::Entity organization = world.Post(OrganizationComponent{});
        organization.Put(OrganizationStatusComponent{.CurrentWealth = before});
        // A draw of 1 makes the employer richer and 0 makes it poorer.
        engine::Single<engine::Random>().Script({chance});
        world.Post(Events::NextWorldDateIteration{});
        pipeline.Run();
        pipeline.Run(); // nothing happens between the years
        float after = organization.At<OrganizationStatusComponent>().CurrentWealth;
        organization.Destroy();
        return after;
    };
    EXPECT_GT(wealthAfterYear(100, 1), 100);
    EXPECT_LT(wealthAfterYear(100, 0), 100);
    EXPECT_EQ(wealthAfterYear(300, 1), 300) << "as rich as it gets";
    // The loss is cut off at zero.
    EXPECT_EQ(wealthAfterYear(10, 0), 0);
    EXPECT_EQ(wealthAfterYear(0, 1), 0) << "who is bankrupt stays so";
}

} // namespace
