/*
 * Checks how entities live and die, how queries keep their order while they are walked, and how
 * groups run their systems. Queries are compared as one string of names, which covers membership
 * and order together. For the groups, systems append letters to a shared Journal, so a whole frame
 * can be read as text. A group has to be initialised before its systems can use their events and
 * their journal.
 */
#include "engine/ecs/Group.h"

#include <gtest/gtest.h>

#include <string>

using namespace ecs;

namespace {

struct Name {
    std::string Text;
};
struct Age {
    int Years = 0;
};
struct Hidden {};
struct Event {
    int Number = 0;
};

std::string Names(const Query<Inc<Name>, Exc<Hidden>>& query) {
    std::string all;
    for (Entity entity : query) all += entity.At<Name>().Text;
    return all;
}

TEST(Entities, DieWithTheirLastComponentAndWithTheirWorld) {
    // Declared outside the block so that the handle is still there when its world is gone.
    Entity outlives;
    {
        World world;
        Entity empty = world.Create();
        EXPECT_TRUE(empty.Alive());
        Entity entity = world.Post(Name{"a"});
        entity.Put(Age{3});
        // Age still holds the entity here; it dies when Age goes too. An entity that was created
        // empty lives on, since it has lost nothing.
        entity.Remove<Name>();
        EXPECT_TRUE(entity.Alive());
        entity.Remove<Age>();
        EXPECT_FALSE(entity.Alive());
        EXPECT_EQ(entity.TryGet<Age>(), nullptr);
        EXPECT_THROW(entity.Put(Age{}), std::logic_error);
        Entity next = world.Post(Name{"b"});
        EXPECT_FALSE(entity.Alive()) << "a stale handle must not see the entity that took its slot";
        EXPECT_FALSE(entity.Has<Name>());
        World another;
        Entity stranger = another.Post(Name{"c"});
        // The stranger is the first entity of its world, as empty is of this one, so a comparison
        // by index alone could destroy the wrong one.
        world.Destroy(stranger);
        EXPECT_TRUE(empty.Alive()) << "a handle means nothing to another world";
        outlives = next;
    }
    EXPECT_FALSE(outlives.Alive());
    EXPECT_FALSE(Entity().Alive());

    World busy;
    // Places are freed both directly and in the middle of a walk. 2000 entities pass through, yet
    // the next index has to stay below 10.
    for (int i = 0; i < 1000; ++i) {
        busy.Post(Age{i}).Destroy();
        busy.Post(Age{i});
        for (Entity entity : Query<Inc<Age>>(busy)) entity.Destroy();
    }
    EXPECT_LT(busy.Create().Index(), 10u) << "places are used again";
    EXPECT_EQ(busy.EntityCount(), 1u);
    outlives.Destroy();
}

TEST(Entities, ReferencesSurviveOtherComponentsOfTheSameType) {
    World world;
    // Storage that moves its elements when it grows would leave this reference dangling after the
    // 1000 posts.
    Name& first = world.Post(Name{"first"}).At<Name>();
    for (int i = 0; i < 1000; ++i) world.Post(Name{"other"});
    EXPECT_EQ(first.Text, "first");
}

TEST(Filters, KeepTheOrderOfEntry) {
    World world;
    Query<Inc<Name>, Exc<Hidden>> query(world);
    Entity a = world.Post(Name{"a"}), b = world.Post(Name{"b"}), c = world.Post(Name{"c"});
    EXPECT_EQ(Names(query), "abc");
    a.Put(Hidden{});
    EXPECT_EQ(query.First(), b);
    EXPECT_EQ(Names(query), "bc");
    a.Remove<Hidden>();
    EXPECT_EQ(Names(query), "bca") << "who comes back stands at the end";
    b.Put(Name{"B"});
    EXPECT_EQ(Names(query), "Bca") << "replacing a component moves nobody";
    EXPECT_EQ(query.First(), b);
    EXPECT_EQ(query.Last(), a);
    // Leaves b and a, in that order. The query made below has to show the same "Ba"; one filled
    // anew by index could give "aB".
    c.Destroy();
    EXPECT_EQ(query.Count(), 2u);
    EXPECT_EQ(Names(Query<Inc<Name>, Exc<Hidden>>(world)), "Ba") << "one filter per list of types";
}

TEST(Filters, WalkAStableSetWithoutTheDead) {
    World world;
    Query<Inc<Name>, Exc<Hidden>> query(world);
    Query<Inc<Age>> others(world);
    Entity a = world.Post(Name{"a"}), b = world.Post(Name{"b"}), c = world.Post(Name{"c"});
    std::string seen;
    for (Entity entity : query) {
        seen += entity.At<Name>().Text;
        // The changes happen once, on a's turn. After that b is skipped because it is dead, while
        // c is still visited although it is hidden now, so seen becomes "ac".
        if (entity != a) continue;
        b.Destroy();
        c.Put(Hidden{});
        Entity fresh = world.Post(Name{"d"});
        fresh.Put(Age{1});
        EXPECT_NE(fresh.Index(), b.Index()) << "nobody takes a place that the walk still has before it";
        EXPECT_EQ(others.First(), fresh) << "filters that are not walked see it at once";
        EXPECT_EQ(Names(query), "ac") << "a walk inside a walk sees the same set";
        EXPECT_EQ(query.Count(), 2u);
    }
    EXPECT_EQ(seen, "ac");
    // Once the outer walk is over, what waited takes effect: c is out and d is in.
    EXPECT_EQ(Names(query), "ad");
    for (Entity entity : query) {
        entity.Put(Hidden{});
        entity.Remove<Hidden>();
    }
    a.Put(Name{"A"});
    EXPECT_EQ(Names(query), "Ad") << "who left and came back in one walk is there once";

    EXPECT_THROW(
        {
            for (Entity entity : query) throw std::runtime_error(entity.At<Name>().Text);
        },
        std::runtime_error);
    // Had the exception left the filter locked, this entry would go on waiting and "e" would be
    // absent.
    world.Post(Name{"e"});
    EXPECT_EQ(Names(query), "Ade") << "a failure unlocks the filter";

    auto doomed = std::make_unique<World>();
    doomed->Post(Name{"x"});
    doomed->Post(Name{"y"});
    // There are two entities, so the loop has to step on once more after its world is gone.
    for (Entity entity : Query<Inc<Name>>(*doomed)) {
        doomed.reset();
        EXPECT_FALSE(entity.Alive());
    }
}

TEST(Filters, TellWhoLeavesWhileItCanBeRead) {
    World world;
    Query<Inc<Name>, Exc<Hidden>> query(world);
    std::string log;
    Entity a = world.Post(Name{"a"});
    {
        // Entity a came before the listening, so it has no "+a". The token ends the listening with
        // the block, so c is not logged. Both callbacks read Name, which therefore has to be there
        // still when an entity leaves.
        ListenerToken token = query.Listen([&](Entity entity) { log += "+" + entity.At<Name>().Text; },
                                           [&](Entity entity) { log += "-" + entity.At<Name>().Text; });
        Entity b = world.Post(Name{"b"});
        b.Put(Age{1});
        b.Destroy();
        Entity hidden = world.Post(Name{"h"});
        hidden.Put(Hidden{});
        log += "|";
        hidden.Destroy();
        a.Remove<Name>();
    }
    world.Post(Name{"c"});
    EXPECT_EQ(log, "+b-b+h-h|-a") << "a destroyed entity must not come back through its excluded component";
}

class Journal : public Shared {
public:
    std::string Text;
};

// Logs "i", "d" or its bare name, and after the name the number of each event it finds. In Run the
// events are read before one is posted, so a step does not see its own event in the same run.
class Step : public System {
public:
    explicit Step(std::string name) : _name(std::move(name)) {}
    void Init() override { _log->Text += "i" + _name; }
    void Run() override {
        _log->Text += _name;
        for (Entity entity : _events) _log->Text += std::to_string(entity.At<Event>().Number);
        // Zero stands for nothing to send, and clearing the field afterwards keeps a number from
        // being posted in a second frame.
        if (_name == "b" && _send) Home().Post(Event{_send});
        _send = 0;
    }
    void Destroy() override { _log->Text += "d" + _name; }
    int _send = 0;

private:
    Filter<Inc<Event>> _events{this};
    Service<Journal> _log{this};
    std::string _name;
};

TEST(Pipelines, RemovalPointsReachIntoTheNextFrame) {
    World world;
    Group root(world);
    auto log = std::make_shared<Journal>();
    root.Inject(log);
    root.Add<Step>("a");
    root.RemoveHere<Event>();
    auto inner = std::make_shared<Group>(world);
    Step& b = inner->Add<Step>("b");
    root.Add(inner);
    root.Add<Step>("c");
    root.Init();
    root.Init();
    EXPECT_EQ(log->Text, "iaibic") << "it begins once";
    log->Text.clear();
    // In the first frame b posts 7 behind the removal point, so only c reads it: "abc7". In the
    // second, a reads it too, then the removal point drops it before b and c: "a7bc".
    b._send = 7;
    root.Run();
    log->Text += "|";
    root.Run();
    EXPECT_EQ(log->Text, "abc7|a7bc");
    log->Text.clear();
    root.Destroy();
    EXPECT_EQ(log->Text, "dcdbda");
    root.Init();
    EXPECT_EQ(log->Text, "dcdbdaiaibic") << "and can begin again after its end";
}

TEST(Pipelines, AFailureLeavesTheRestOfTheFrameUnrun) {
    // Sits in an inner group between a and b, so the exception has to pass through both groups.
    // The removal point is not reached either, which is why the event outlives the frame.
    struct Broken : System {
        void Run() override { throw std::runtime_error("a bug"); }
    };
    World world;
    Group root(world);
    auto log = std::make_shared<Journal>();
    root.Inject(log);
    root.Add<Step>("a");
    auto inner = std::make_shared<Group>(world);
    inner->Add<Broken>();
    root.Add(inner);
    root.Add<Step>("b");
    root.RemoveHere<Event>();
    root.Init();
    log->Text.clear();
    Entity event = world.Post(Event{1});
    EXPECT_THROW(root.Run(), std::runtime_error);
    EXPECT_EQ(log->Text, "a1");
    EXPECT_TRUE(event.Alive());
}

TEST(Pipelines, BindOneObjectAnewAndKeepWhatNobodyHandsOver) {
    auto shared = std::make_shared<Step>("x");
    auto log = std::make_shared<Journal>();
    World first, second;
    Group one(first), two(second);
    one.Inject(log);
    one.Add(shared, "named");
    one.Init();
    // No journal is injected here, so the step keeps the one it got from the first group. Its
    // events now come from the second world, hence "x2" and not "x1".
    two.Add(shared);
    two.Init();
    log->Text.clear();
    first.Post(Event{1});
    second.Post(Event{2});
    two.Run();
    EXPECT_EQ(log->Text, "x2");
    one.Enable("named", false);
    one.Run();
    EXPECT_EQ(log->Text, "x2");

    Group confused(first);
    confused.Inject(log);
    // With two journals on offer Init throws instead of choosing one.
    confused.Inject(std::make_shared<Journal>());
    confused.Add<Step>("y");
    EXPECT_THROW(confused.Init(), std::logic_error);
}

} // namespace
