/*
 * Checks motions, routines, frame phases and random draws by turning the loop by hand. The fixture
 * gives each test its own runtime; a test sets the clock's Scale to 0 where game time must stand
 * still, and moves on with Pass or Advance. Callbacks and coroutines append letters to one shared
 * string, which shows both what ran and in which order.
 */
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"
#include "engine/time/Motion.h"
#include "engine/time/Routine.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

using namespace engine;

namespace {

struct TimeTest : testing::Test {
    // Members are built in the order they stand, so the runtime is there before Single<Loop>() is
    // asked for. Keep it first.
    Runtime Fresh;
    Loop& Frames = Single<Loop>();
    std::string Story;
};

TEST_F(TimeTest, MotionsEndOnTheGamesClock) {
    float value = 0;
    Motion motion;
    motion.Add(0.5, Ease::Linear, [&](float t) { value = t; }).OnDone([&] { Story += "end"; }).Start();
    Frames.Pass(0.25, 0.05);
    EXPECT_NEAR(value, 0.5f, 0.01f);
    Single<Clock>().Scale = 0;
    Frames.Pass(5);
    EXPECT_NEAR(value, 0.5f, 0.01f) << "stands still with the game's time";
    Single<Clock>().Scale = 1;
    // With the 0.25 already counted this makes 0.51, past the motion's 0.5, so the value is
    // exactly 1 and not merely close.
    Frames.Pass(0.26, 0.05);
    EXPECT_EQ(value, 1);
    EXPECT_EQ(Story, "end");
    motion.Start();
    EXPECT_EQ(value, 0);
    motion.Kill();
    Frames.Pass(1);
    EXPECT_EQ(Story, "end") << "a killed motion reports no end";
}

TEST_F(TimeTest, SequencesKeepTheirOrder) {
    float at = 3;
    Motion motion;
    motion.Call([&] { Story += "a"; })
        .Add(0, Ease::Linear, [&](float) { Story += "b"; })
        .Pause(0.1)
        .AddFrom(0.1, Ease::Linear, [&] { return [&at, start = at](float t) { at = start + t; }; })
        .InsertCall(0.05, [&] { Story += "c"; })
        .OnDone([&] { Story += "d"; });
    // Changed after the sequence is built but before it starts. The outer lambda of AddFrom reads
    // `at` when its turn comes, so the end is 10 + 1 = 11; read while building, it would be 3 + 1
    // = 4.
    at = 10;
    motion.Start();
    EXPECT_EQ(Story, "ab") << "what takes no time happens at once";
    Frames.Pass(0.3, 0.04);
    EXPECT_EQ(Story, "abcd");
    EXPECT_EQ(at, 11) << "it starts from where the value is when its turn comes";
}

TEST_F(TimeTest, MotionsMayGoRoundOrStopThemselves) {
    Single<Clock>().Scale = 0;
    Motion beat;
    beat.Pause(0.5).Call([&] { Story += "b"; }).Endless().RealTime().Start();
    // The frames end at 0.375, 0.75, 1.125 and 1.5, the rounds at 0.5, 1 and 1.5. If a round
    // dropped the rest of its last frame, each would take two frames and only two rounds would
    // fit.
    Frames.Pass(1.5, 0.375);
    EXPECT_EQ(Story, "bbb") << "what is left of a frame belongs to the next round";
    beat.Kill();

    Motion stops;
    stops.Call([&] { stops.Kill(); }).Call([&] { Story += "!"; }).OnDone([&] { Story += "!"; }).Start();
    EXPECT_EQ(Story, "bbb") << "nothing follows the stop";
    int rounds = 0;
    Motion again;
    again.Call([&] { ++rounds < 3 ? (void)again.Start() : void(); }).Call([&] { Story += "a"; }).Start();
    EXPECT_EQ(Story, "bbba") << "a new beginning ends the old run";
}

Routine Talk(std::string& story) {
    story += "1";
    co_await NextFrame();
    story += "2";
    co_await Seconds(0.5);
    story += "3";
    co_await Until([&story] { return story.back() == '!'; });
    story += "4";
}

Routine Around(std::string& story) {
    co_await Talk(story);
    story += "5";
    throw std::runtime_error("tired");
}

TEST_F(TimeTest, RoutinesWaitForTheirTurn) {
    Single<Log>().ToConsole = false;
    int failures = 0;
    const auto counting =
        Single<Log>().Listen([&](auto, auto, LogType type) { failures += type == LogType::Exception; });
    Routine routine = Start(Around(Story));
    EXPECT_EQ(Story, "1");
    Frames.Advance();
    EXPECT_EQ(Story, "12");
    Frames.Pass(0.4);
    EXPECT_EQ(Story, "12");
    Frames.Pass(0.2);
    EXPECT_EQ(Story, "123");
    Story += "!";
    // Two frames leave room for Until to notice the "!" and for Around to go on after Talk; its
    // exception then reaches the log, not this test.
    Frames.Advance();
    Frames.Advance();
    EXPECT_EQ(Story, "123!45");
    EXPECT_TRUE(routine.Done()) << "a failed routine counts as finished";
    EXPECT_EQ(failures, 1);

    Routine stopped = Start(Talk(Story));
    stopped.Stop();
    Frames.Pass(1);
    EXPECT_EQ(Story, "123!451");
}

Routine Wander(std::string& story, Routine& self) {
    co_await FixedTick();
    story += "F";
    co_await NextFrame();
    story += "N";
    co_await EndOfFrame();
    story += "E";
    co_await RealSeconds(0.1);
    story += "R";
    self.Stop();
    story += "S";
    co_await NextFrame();
    story += "!";
}

TEST_F(TimeTest, RoutinesGoOnInThePhaseThatTheyName) {
    Single<Clock>().Scale = 0;
    // Puts the outer world's clock ahead of the game's, so that a wait mixing up the two would
    // show.
    Frames.Advance(5);
    Single<Clock>().Scale = 1;
    Routine routine;
    // The routine takes a reference to the variable that will hold it, hence the separate
    // declaration. Start runs it only up to FixedTick, so `self` is assigned before Stop is called
    // on it.
    routine = Start(Wander(Story, routine));
    const Subscription phases[] = {Frames.Each(Phase::Update, [&] { Story += "u"; }),
                                   Frames.Each(Phase::Late, [&] { Story += "l"; }),
                                   Frames.Each(Phase::Destruction, [&] { Story += "d|"; })};
    // Half a step brings no fixed tick; the second half completes one, so F comes in that frame,
    // before the updates.
    Frames.Advance(Loop::FixedStep / 2);
    Frames.Advance(Loop::FixedStep / 2);
    EXPECT_EQ(Story, "uld|FuNlEd|");
    Single<Clock>().Scale = 0;
    // 0.0625 is short of the 0.1 awaited, 0.125 is past it. Stop takes hold at the next co_await:
    // S is still written, "!" is not.
    Frames.Advance(0.0625);
    Frames.Advance(0.0625);
    Frames.Advance();
    EXPECT_EQ(Story, "uld|FuNlEd|uld|uRSld|uld|") << "the outer world's time goes on; a routine may stop itself";
}

TEST_F(TimeTest, FramesRunTheirPhasesInOrderAndOutliveFailures) {
    Single<Log>().ToConsole = false;
    int ticks = 0;
    const Subscription phases[] = {
        Frames.Each(Phase::Late, [&] { Story += "l"; }),
        Frames.Each(Phase::Update, [&] { throw std::runtime_error("a bug"); }),
        Frames.Each(Phase::Update, [&] { Story += "u"; }),
        Frames.Each(Phase::Fixed, [&] { ++ticks; }),
    };
    Frames.Next(Phase::Input, [&] {
        Story += "i";
        Frames.Next(Phase::Input, [&] { Story += "I"; });
    });
    Frames.Advance(0.05);
    Frames.Advance(0.05);
    EXPECT_EQ(Story, "iulIul");
    // Five is odd, so two equal frames can't have ticked alike: what the first leaves over counts
    // for the second.
    EXPECT_EQ(ticks, 5) << "they keep their own step, whatever a frame takes";
    Single<Clock>().Scale = 0;
    Frames.Advance(1);
    EXPECT_EQ(ticks, 5) << "they stand still with the game's time";
}

TEST_F(TimeTest, ChanceRepeatsWithItsSeed) {
    Random& random = Single<Random>();
    random.Seed(4);
    std::vector<int> first, second;
    for (int i = 0; i < 20; ++i) first.push_back(random.Whole(-5, 5));
    random.Seed(4);
    for (int i = 0; i < 20; ++i) second.push_back(random.Whole(-5, 5));
    EXPECT_EQ(first, second);
    EXPECT_EQ(random.Whole(3, 3), 3);
    EXPECT_EQ(random.Whole(0), 0);
    std::string id = random.Guid(), other = random.Guid();
    EXPECT_TRUE(
        std::regex_match(id, std::regex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}")));
    EXPECT_GT(std::set<char>(id.begin(), id.end()).size(), 7u);
    EXPECT_NE(id, other);
    // Scripted draws replace chance: 0 gives the lower end, 1 the last whole number below 9, and 1
    // as a real number gives 9 itself.
    random.Script({0, 1, 1});
    EXPECT_EQ(random.Whole(2, 9), 2);
    EXPECT_EQ(random.Whole(2, 9), 8) << "the upper end is excluded";
    EXPECT_EQ(random.Real(2, 9), 9);
}

} // namespace
