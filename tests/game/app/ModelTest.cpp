/*
 * Takes the shared model through three phases: no world, a world whose pipeline holds the model,
 * and the time after that world has ended. Outside a world the calls must find nothing; inside it,
 * a BusyYear holds back the next year until it is destroyed.
 */
#include "game/ui/facade/Model.h"
#include "engine/ecs/Group.h"
#include "game/model/WorldDateModule.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

struct BusyYear {};
HOLDS_UP_THE_YEAR(BusyYear);

TEST(Model, AnswersForTheWorldThatWasStartedLastAndForNoneAfterIt) {
    engine::Runtime fresh;
    Vitora::Model& model = Vitora::Model::Instance();
    EXPECT_TRUE(model.GetNpcEntities().empty());
    // Sent without a world, so it must leave nothing behind: later, destroying one BusyYear is
    // enough to let the year begin.
    model.Send(BusyYear{});
    model.NextIteration();
    {
        ecs::World world;
        ecs::Group pipeline(world);
        pipeline.Add(Vitora::Model::Shared());
        pipeline.Init();
        model.Send(BusyYear{});
        EXPECT_EQ(model.BlocksOfNextIteration(), std::vector<std::string>{"BusyYear"});
        model.NextIteration();
        EXPECT_FALSE(model.GetFirst<NextWorldDateIteration>()) << "no year begins while something is under way";
        model.GetFirst<BusyYear>().Destroy();
        model.NextIteration();
        EXPECT_TRUE(model.GetFirst<NextWorldDateIteration>());
    }
    EXPECT_EQ(model.World(), nullptr);
    model.NextIteration();
    EXPECT_TRUE(model.GetCharacterEntities().empty());
}

} // namespace
