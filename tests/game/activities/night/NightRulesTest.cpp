/*
 * Checks the rules of the night's games without a screen in between: the race, the drinking
 * contest, the dancer's offer and the curve are called directly. Tables pair inputs with the
 * results they must give, often with one value on either side of a limit. Where chance takes part,
 * a range is narrowed to one value, a chance is set beyond the ends of a percentage, or the next
 * draws are scripted. Tests that draw on chance first make an engine::Runtime.
 */
#include "game/activities/findlove/Curve.h"
#include "game/activities/night/Contest.h"
#include "game/activities/night/Racing.h"
#include "game/activities/night/StripDance.h"

#include <gtest/gtest.h>

namespace {

TEST(NightRules, ARaceIsJudgedByPointsAndCrashes) {
    using enum RaceResult;
    constexpr bool Out = true;
    const struct {
        std::vector<std::pair<double, bool>> Racers;
        RaceResult Result;
        float Winnings;
        std::size_t MyRank;
    } cases[] = {
        {{{50, !Out}, {49, !Out}, {80, Out}, {10, !Out}}, Win, 400, 0},
        {{{50, !Out}, {50.01, !Out}, {80, Out}, {10, !Out}}, Lose, 0, 1},
        {{{50, !Out}, {50, !Out}, {80, Out}, {10, !Out}}, Lose, 0, 0}, // level, and then even a wreck counts
        {{{50, !Out}, {50, !Out}, {50, !Out}, {10, !Out}}, Pat, 200, 0},
        {{{50, !Out}, {50, !Out}, {50, !Out}, {50, !Out}}, Pat, 400.f / 3, 0},
        {{{89, Out}, {30, Out}, {31, Out}, {32, Out}}, Crash, 0, 0},
    };
    for (const auto& race : cases) {
        std::vector<Racing::Racer> racers;
        for (auto [points, crash] : race.Racers) racers.push_back({.Points = points, .Crash = crash});
        const Racing::Outcome outcome = Racing::Judge(racers, 100);
        EXPECT_EQ(outcome.Result, race.Result);
        EXPECT_FLOAT_EQ(outcome.Winnings, race.Winnings);
        EXPECT_EQ(outcome.Racers.front().Rank, race.MyRank);
    }
    // The bars fit one minus the gap to the best, over 100 and not below 0: 300 - 260 = 40 gives
    // 0.6, and a gap of 150 gives 0. The wreck is measured by its own points instead, 45 giving
    // 0.45.
    auto bars =
        Racing::Judge({{.Points = 300}, {.Points = 260}, {.Points = 150}, {.Points = 45, .Crash = true}}, 0).Racers;
    for (auto [racer, lead] : {std::pair{0, 1.f}, {1, 0.6f}, {2, 0.f}, {3, 0.45f}})
        EXPECT_FLOAT_EQ(bars.at(racer).Lead, lead);
}

TEST(NightRules, RivalsDriveMyClassOrTheNextOrTheLikeOfMine) {
    engine::Runtime fresh;
    auto car = [](CarAssetType type, const char* owner) {
        auto made = std::make_shared<CarAsset>(AssetBasics{}, type, appearance::Color{}, 0,
                                               VehiclePerformance{100, 200, 80}, 1);
        made->OwnerId = owner;
        return made;
    };
    // These pointers own the cars; rivalOf is handed bare ones, so they must outlive its calls.
    auto mine = car(CarAssetType::B, "me"), second = car(CarAssetType::B, "me"), same = car(CarAssetType::B, "dealer"),
         better = car(CarAssetType::C, "me");
    StreetRacingSettings rules;
    rules.MinAccidentChance = -1;
    auto rivalOf = [&](float ownClass, std::vector<const CarAsset*> cars) {
        // 100 and -1 lie at or beyond the ends of a percentage, which settles whether the rival
        // drives my class or the next.
        rules.MyCategoryChance = ownClass;
        const Racing::Outcome race = Racing::Run(rules, *mine, 0.5f, 100, cars);
        EXPECT_EQ(race.Racers.size(), 4u);
        EXPECT_DOUBLE_EQ(race.Racers.front().Points, 125);
        return race.Racers.back().Car;
    };
    // Both are of class B, but the second car is mine, so the dealer's is taken.
    EXPECT_EQ(rivalOf(100, {second.get(), same.get(), better.get()}), same.get());
    EXPECT_EQ(rivalOf(-1, {second.get(), same.get(), better.get()}), better.get());
    EXPECT_EQ(rivalOf(100, {second.get()}), mine.get());
}

TEST(NightRules, ARoundOfTheContest) {
    using enum BeerManiaResult;
    using Drink = BeerManiaSettings::AlcoholType;
    engine::Runtime fresh;
    const DrinkingContest::Glass ten{Drink::RedWine, 0, {10, 10}}, water{Drink::Water, 0, {0, 0}, 100};
    const struct {
        float Me, Rival;
        int Round;
        // A reference, so the glasses must outlive the table.
        const DrinkingContest::Glass& Mine;
        std::optional<BeerManiaResult> Result;
    } cases[] = {{90, 90, 1, ten, Lose},         {90, 91, 1, ten, Win},        {91, 91, 1, ten, Draw},
                 {89, 89, 4, ten, {}},           {89, 89, 5, ten, Successful}, {80, 50, 4, water, Burned},
                 {80, 50, 5, water, Successful}, {80, 95, 4, water, Win}};
    // With ten added, 90 reaches 100: that loses against a rival at 100, wins against one at 101,
    // and 101 on both sides is a draw. Water burns in round 4 but not in the fifth and last, nor
    // when the rival's 95 + 10 has already decided the round.
    for (const auto& round : cases) {
        DrinkingContest contest{.Me = {round.Me}, .Rival = {round.Rival}, .Rounds = 5, .Round = round.Round};
        EXPECT_EQ(contest.Drink(round.Mine, ten), round.Result) << round.Me << " " << round.Rival;
    }
    EXPECT_FALSE((DrinkingContest{.Me = {70}}.OffersWater()));
    Chance().Script({0.5f});
    EXPECT_FLOAT_EQ(DrinkingContest::GetAlcoholResistance(80, 40, 20), 0.8f);
}

TEST(NightRules, ADancerOffersOnceByInterestAndLooks) {
    engine::Runtime fresh;
    StripClubSettings rules;
    rules.InterestInc = {10, 10};
    for (auto [draw, offers] : {std::pair{0.29f, true}, {0.31f, false}}) {
        StripDance dance{.MinutesLeft = 30, .Interest = 90};
        // Drops what the row before may have left of its script, which would otherwise be drawn
        // first.
        Chance() = {};
        Chance().Script({draw, draw});
        EXPECT_EQ(dance.Tip(rules, 30, 80), offers);
    }
    // Interest this high brings the offer without a script. After the refusal a second tip brings
    // none, and the dance is over.
    StripDance dance{.MinutesLeft = 30, .Interest = 1000};
    EXPECT_TRUE(dance.Tip(rules, 50, 50));
    dance.Decline(rules);
    EXPECT_EQ(dance.MinutesLeft, 10);
    EXPECT_FALSE(dance.Tip(rules, 50, 50));
    EXPECT_TRUE(dance.IsOver());
}

TEST(NightRules, ACurveFollowsItsKeysAndTangents) {
    // A key is time, value, and the slopes coming in and going out. At 0.5, a quarter of the way,
    // the first slope gives 0.140625 * 2 * 2 = 0.5625 and the second value 0.15625, together
    // 0.71875. Outside the keys the nearest value holds.
    const Curve curve{{{0, 0, 0, 2}, {2, 1, 0, 0}}};
    for (auto [time, value] : {std::pair{-1.f, 0.f}, {0.f, 0.f}, {1.f, 1.f}, {0.5f, 0.71875f}, {2.f, 1.f}, {9.f, 1.f}})
        EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;
}

} // namespace
