/*
 * Checks random picks by distribution, by absence of repeats and by bounds. The fixture renews the
 * runtime and seeds the generator before each test, so the statistical margins meet the same draws
 * on every run. Where one exact draw matters, the test scripts it instead.
 */
#include "game/core/Choice.h"

#include "game/core/MathUtils.h"

#include <gtest/gtest.h>

#include <numeric>
#include <set>

namespace {

struct ChoiceTest : testing::Test {
    engine::Runtime Fresh;
    // Members are built in order, so the new runtime is in place before the generator is looked up
    // in it.
    engine::Random& Chance = engine::Single<engine::Random>();
    void SetUp() override { Chance.Seed(7); }
};

TEST_F(ChoiceTest, WeightsDecide) {
    std::vector<DistribValue<char>> data{{'b', 3}, {'a', 1}, {'z', 0}};
    int second = 0;
    for (int i = 0; i < 4000; ++i) second += WeightDistribution<char>(data).Get() == 'b';
    // Weights 3, 1 and 0 give 'b' three quarters of 4000 draws. The standard deviation is about
    // 27, so 150 leaves ample room.
    EXPECT_NEAR(second, 3000, 150);
    EXPECT_EQ(data.front().Value, 'z') << "the caller's list is sorted by weight";

    // After sorting, 'z' with weight 0 stands first. A draw of 0 must pass over it to 'a', and a
    // draw of 1 must not run off the end.
    Chance.Script({1, 0});
    EXPECT_EQ(WeightDistribution<char>(data).Get(), 'b') << "the highest draw still hits an entry with weight";
    EXPECT_EQ(WeightDistribution<char>(data).Get(), 'a') << "no weight, no chance";
    EXPECT_EQ(WeightDistribution<int>({{5, 0}, {6, 0}}).Get(), 0);
    EXPECT_EQ(WeightDistribution<int>(std::vector<DistribValue<int>>{}).Get(), 0);
}

TEST_F(ChoiceTest, ElementsAreDrawnWithoutRepetition) {
    std::vector<int> five{1, 2, 3, 4, 5}, none;
    auto three = Extensions::GetRandomElements(five, 3);
    EXPECT_EQ(std::set<int>(three.begin(), three.end()).size(), 3u);
    EXPECT_TRUE(Extensions::GetRandomElements(five, 0).empty());
    EXPECT_THROW(Extensions::GetRandomElements(five, 6), std::out_of_range);
    EXPECT_THROW(Extensions::GetRandomElement(none), std::out_of_range);

    auto shuffled = ShuffleExtension::Shuffle(five);
    EXPECT_NE(shuffled, five);
    std::ranges::sort(shuffled);
    EXPECT_EQ(shuffled, five);

    // The collection follows the caller's list, so the rounds have five, six and seven items.
    RenewableCollection<int> cycle(five);
    for (int round = 0; round < 3; ++round) {
        std::set<int> seen;
        for (std::size_t i = 0; i < five.size(); ++i) seen.insert(cycle.GetUniqueRandomElement());
        EXPECT_EQ(seen, std::set<int>(five.begin(), five.end()));
        five.push_back(6 + round); // counts from the next round on
    }
}

TEST_F(ChoiceTest, NormalValuesStayInTheirBounds) {
    for (float skew : {0.f, 0.6f, -0.6f}) {
        double sum = 0, squares = 0;
        for (int i = 0; i < 20000; ++i) {
            float value = MathUtils::SkewDistribution(0, 100, 50, 8, skew);
            ASSERT_TRUE(value >= 0 && value <= 100);
            sum += value, squares += (value - 50) * (value - 50);
        }
        // The mean of 20000 values strays by about 8 / 141 = 0.06, so 0.3 is a wide margin. Skew
        // may change the shape but not the mean or deviation asked for.
        EXPECT_NEAR(sum / 20000, 50, 0.3) << skew;
        EXPECT_NEAR(std::sqrt(squares / 20000), 8, 0.3) << skew;
    }
    EXPECT_THROW(MathUtils::SkewDistribution(0, 1, 0.5f, 0.1f, 1), std::invalid_argument);
    try {
        MathUtils::NormalDistribution(0, 100, 150, 10);
        ADD_FAILURE();
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "Mean parameter must be between min(0) and max(100)");
    }
}

} // namespace
