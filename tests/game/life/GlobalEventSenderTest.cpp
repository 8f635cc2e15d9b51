/*
 * Checks two ways out of and into the entity world: a system that passes happenings on to
 * listeners of the EventSystem, and a wrapper that puts its component on entities. The first test
 * finds the system by name, runs it in a pipeline of its own and lets a listener write what it
 * hears into one string, so a single comparison covers both number and order.
 */
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/core/ComponentWrapper.h"
#include "game/core/EventSystem.h"
#include "game/social/CommunicationComponents.h"
#include "game/ui/ScreenEvents.h"

#include <gtest/gtest.h>

using namespace Components::Events;

namespace {

struct Onlooker : EventListener {
    std::string Heard;
    // Runs inside the handler, while the pipeline is still at work, so a test can post to the
    // world in the middle of a run.
    std::function<void()> Then;
    Onlooker() {
        EventSystem::Subscribe<UpdateCurrentScreen>(this, [this](auto) {
            Heard += "u";
            if (Then) Then();
        });
        EventSystem::Subscribe<UIViewActivities>(this, [this](auto talk) { Heard += talk.Message; });
        EventSystem::Subscribe<PersonEmotionEventComponent>(this, [this](auto) { Heard += "e"; });
    }
};

TEST(GlobalEventSender, TellsScreensWhatHappenedInTheWorld) {
    engine::Runtime fresh;
    ecs::World world;
    ecs::Group pipeline(world);
    pipeline.Add((*ecs::Catalog::Instance().FindSystem("GlobalEventSender"))());
    pipeline.Init();
    Onlooker onlooker;
    pipeline.Run();
    EXPECT_EQ(onlooker.Heard, "");

    world.Post(Components::DogCommunication{}).Put(UIViewActivities{.Message = "dog"});
    world.Post(Components::NpcCommunication{}).Put(UIViewActivities{.Message = "npc"});
    world.Post(UIViewActivities{.Message = "nobody"});
    world.Post(PersonEmotionEventComponent{});
    world.Post(UpdateCurrentScreen{});
    world.Post(UpdateCurrentScreen{});
    onlooker.Then = [&] { world.Post(UpdateCurrentScreen{}); };
    pipeline.Run();
    // The two updates give "uu", then npc comes before dog although the dog was posted first. The
    // message without a communication component and the emotion posted alone are not heard. Then
    // posts two more updates during the run; were they handled at once, there would be more than
    // two "u".
    EXPECT_EQ(onlooker.Heard, "uunpcdog") << "one message for each entity; what comes in meanwhile waits";
}

TEST(ComponentWrapper, PutsItsComponentOnAnyEntity) {
    ecs::World world;
    auto wrapper = ComponentWrapper::Of(std::make_shared<int>(4));
    ecs::Entity first = world.Post(std::shared_ptr<int>()), second = world.Create();
    // The first entity already holds an empty pointer of this type, which has to be replaced; the
    // second has no such component yet.
    wrapper->MoveTo(first);
    wrapper->MoveTo(second);
    EXPECT_EQ(*first.At<std::shared_ptr<int>>(), 4);
    EXPECT_EQ(first.At<std::shared_ptr<int>>(), second.At<std::shared_ptr<int>>()) << "what it points to is shared";
}

} // namespace
