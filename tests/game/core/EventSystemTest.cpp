/*
 * Checks the order of event delivery, who is called, and what a handler may do during a send. Each
 * Ear adds its name and the knock's text to one shared string, which thus serves as a log of the
 * calls, and the fixture empties it before each test. Knock goes to handlers by value, Letter as
 * one shared object.
 */
#include "game/core/EventSystem.h"

#include <gtest/gtest.h>

namespace {

struct Knock {
    std::string By;
};
struct Letter : ClassMessage {
    std::string Text;
};

std::string story;

struct Ear : EventListener {
    std::string Name;
    std::function<void()> Then;
    explicit Ear(std::string name) : Name(std::move(name)) {}
    void Hear(Knock knock) {
        story += Name + knock.By;
        // This changes the handler's own copy. If listeners shared the knock, the next one would
        // log "changed".
        knock.By = "changed";
        if (Then) Then();
    }
    void Read(const std::shared_ptr<Letter>& letter) { letter->Text += Name; }
};

struct EventSystemTest : testing::Test {
    engine::Runtime Fresh;
    // Declared after the runtime, the listeners are destroyed before it.
    Ear A{"a"}, B{"b"};
    void SetUp() override { story.clear(); }
};

TEST_F(EventSystemTest, CallsInOrderOfSubscription) {
    EventSystem::Subscribe<Knock>(&A, &Ear::Hear);
    EventSystem::Subscribe<Knock>(&B, &Ear::Hear);
    EventSystem::Subscribe<Knock>(&A, &Ear::Hear);
    EventSystem::Send(Knock{"1"});
    EXPECT_EQ(story, "a1b1a1");
    // Of a, b, a the last goes, leaving a, b. Had the first gone, the second send would log
    // "b2a2".
    EventSystem::Unsubscribe<Knock>(&A, &Ear::Hear);
    EventSystem::Send(Knock{"2"});
    EXPECT_EQ(story, "a1b1a1a2b2") << "the newest of equal subscriptions goes first";
}

TEST_F(EventSystemTest, ASendWorksOnTheHandlersItBeganWith) {
    auto late = std::make_unique<Ear>("late");
    // During the first send A adds B, removes itself and destroys the third listener. The second
    // send therefore finds B alone.
    A.Then = [&] {
        EventSystem::Subscribe<Knock>(&B, &Ear::Hear);
        EventSystem::Unsubscribe<Knock>(&A, &Ear::Hear);
        late.reset();
    };
    EventSystem::Subscribe<Knock>(&A, &Ear::Hear);
    EventSystem::Subscribe<Knock>(late.get(), &Ear::Hear);
    EventSystem::Send(Knock{"1"});
    EXPECT_EQ(story, "a1") << "a listener that is gone is not called, a new one waits";
    EventSystem::Send(Knock{"2"});
    EXPECT_EQ(story, "a1b2");
}

TEST_F(EventSystemTest, ClassMessagesAreOneObjectForAll) {
    EventSystem::Subscribe<Letter>(&A, &Ear::Read);
    EventSystem::Subscribe<Letter>(&B, &Ear::Read);
    auto letter = std::make_shared<Letter>();
    EventSystem::Send(letter);
    EXPECT_EQ(letter->Text, "ab");
}

TEST_F(EventSystemTest, AFailureReachesTheSenderAndSpoilsNothing) {
    A.Then = [] { throw std::runtime_error("no"); };
    EventSystem::Subscribe<Knock>(&A, &Ear::Hear);
    EventSystem::Subscribe<Knock>(&B, &Ear::Hear);
    EXPECT_THROW(EventSystem::Send(Knock{"1"}), std::runtime_error);
    A.Then = {};
    EventSystem::Send(Knock{"2"});
    // Hear logs before it calls Then, so "a1" is there although A threw. B misses the first knock,
    // and both subscriptions survive for the second.
    EXPECT_EQ(story, "a1a2b2");
}

} // namespace
