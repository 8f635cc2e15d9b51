/*
 * Plays lives from birth on, first by hand through the headless game and then in numbers through
 * the bot, and expects no fault on the way. The seeds are fixed, so the one named in a failure can
 * be played again.
 */
#include "support/HeadlessGame.h"
#include "engine/Log.h"
#include "game/ui/facade/Model.h"
#include "support/bot/Player.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

TEST(Game, ALifeBeginsAndYearsPass) {
    HeadlessGame game(7);
    game.NewLife();
    auto character = Vitora::Model::Instance().GetCharacter();
    ASSERT_TRUE(character) << (game.Faults().empty() ? "" : game.Faults().back());
    EXPECT_GE(Vitora::Model::Instance().GetAliveNpcEntities().size(), 2u) << "nobody is born without parents";
    EXPECT_TRUE(game.AgeUp()) << game.Standing();
}

TEST(Game, MayStillFailWhileItEnds) {
    struct Late {
        ~Late() { engine::LogError("late"); }
    };
    HeadlessGame game;
    // Created once the game is running, so that it is destroyed while the game ends and logs its
    // error then. The list is read before that, which is why it holds "early" alone.
    engine::Single<Late>();
    engine::LogError("early");
    EXPECT_EQ(game.Faults(), std::vector<std::string>{"early"});
}

TEST(Game, LivesPassWithoutAFault) {
    std::vector<int> ages;
    for (std::uint64_t seed = 1; seed <= 15; ++seed) {
        bot::Habit habit = bot::Habit::Plain();
        bot::Switches().at("only-age").Apply(habit);
        bot::Report life = bot::Player(seed, habit).Live();
        // The streamed text is evaluated only when the expectation fails, so front() is not called
        // on an empty list.
        EXPECT_TRUE(life.Failures.empty()) << "seed " << seed << ": " << life.Failures.front();
        ages.push_back(life.AgesAtDeath.at(0));
    }
    std::sort(ages.begin(), ages.end());
    // Of the fifteen sorted ages the one at index 7 is the median. Both bounds are exclusive, so
    // 66 to 91 pass.
    EXPECT_GT(ages[ages.size() / 2], 65) << "half of all people grow old";
    EXPECT_LT(ages[ages.size() / 2], 92);
}

TEST(Game, NothingThatCanBePressedBreaksIt) {
    for (std::uint64_t seed = 1; seed <= 2; ++seed) {
        bot::Report life = bot::Player(seed, {.Blind = true}).Live();
        EXPECT_TRUE(life.Failures.empty()) << "seed " << seed << ": " << life.Failures.front();
        // Guards against a life that ends early and so has pressed too little to prove anything.
        EXPECT_GT(life.Years, 20);
    }
}

} // namespace
