/*
 * Runs the ads system in a small pipeline and counts the callbacks of its requests. Two requests
 * are posted together: the first is rewarded once its video ends, the second is dismissed. Each
 * turn runs the systems and then moves the clock by 0.05 seconds, so 100 frames give the video 5
 * seconds.
 */
#include "engine/Runtime.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "engine/time/Loop.h"
#include "game/services/RewardVideo.h"
#include "game/services/ads/AdsProvider.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

TEST(Ads, ARewardComesOnceAndOnlyOneVideoRuns) {
    engine::Runtime fresh;
    ecs::World world;
    ecs::Group pipeline(world);
    for (const char* name : {"ViewAddSystem", "AdsSystem"})
        pipeline.Add((*ecs::Catalog::Instance().FindSystem(name))());
    pipeline.Init();
    pipeline.Run();
    int rewards = 0, second = 0, dismissed = 0;
    world.Post(RewardCallbackComponent{[&] { ++rewards; }, {}});
    world.Post(RewardCallbackComponent{[&] { ++second; }, [&] { ++dismissed; }});
    for (int frame = 0; frame < 100; ++frame) {
        pipeline.Run();
        engine::Single<engine::Loop>().Advance(0.05);
        if (frame == 5) {
            EXPECT_EQ(rewards, 0) << "the player waits for it";
        }
    }
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(second, 0) << "who asks while a video runs gets none";
    EXPECT_EQ(ecs::Query<ecs::Inc<RewardVideo>>(world).Count(), 1u) << "the next one is at hand";
    EXPECT_EQ(dismissed, 1) << "and is told so";

    // Starts a video past the system, so the provider is busy when the request arrives and refuses
    // it.
    AdsProvider::Instance().TryShowRewardedAd();
    world.Post(RewardCallbackComponent{[&] { ++second; }, [&] { ++dismissed; }});
    for (int frame = 0; frame < 3; ++frame) pipeline.Run();
    EXPECT_EQ(dismissed, 2) << "a video that the provider refuses ends too";
    EXPECT_EQ(second, 0);
}

} // namespace
