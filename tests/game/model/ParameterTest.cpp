/*
 * Pins down the arithmetic beneath the game's values: clamping, moving towards a target, values
 * made of two parts, sets with their saved form, and the rules of dates, periods and ranges. Where
 * it matters who is told of a change, a test subscribes first, then changes values and compares
 * what was heard with the expected steps.
 */
#include "game/model/parameters/Parameters.h"

#include "engine/Runtime.h"
#include "game/core/Range.h"
#include "game/model/Period.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/Productivity.h"

#include <gtest/gtest.h>

namespace {

struct ParameterTest : testing::Test {
    engine::Runtime Fresh;
    std::vector<std::pair<float, float>> Heard;
    // Notes each change as a pair of old and new value. The caller holds the subscription for as
    // long as it wants to listen.
    engine::Subscription Hear(Parameter& parameter) {
        return parameter.OnValueChanged.Subscribe([this](float from, float to) { Heard.push_back({from, to}); });
    }
};
using Changes = std::vector<std::pair<float, float>>;

TEST_F(ParameterTest, ChangesAreClampedDatedAndAnnounced) {
    Parameter parameter(95, 0, 100, 1.5f);
    auto hearing = Hear(parameter);
    WorldDateModule::SetCurrentDate(WorldDate::FromMonths(30));
    // 95 + 10 is cut to 100, and the highest value is that 100, not 105. Setting 90 on 90 is
    // announced as well. Month 30 is dated as 24, the last full year.
    parameter.Inc(10);
    parameter.Dec(10);
    parameter.Set(90);
    EXPECT_EQ(Heard, (Changes{{95, 100}, {100, 90}, {90, 90}}));
    EXPECT_EQ(parameter.HighestSetValue, 100);
    EXPECT_EQ(parameter.LastChange.TotalMonths(), 24);

    // A start value beyond the bounds is clamped, but the previous value keeps the raw 150.
    Parameter over(150, 0, 100);
    EXPECT_EQ(over.Value(), 100);
    EXPECT_EQ(over.PreviousValue, 150);
    EXPECT_EQ(Parameter(1e30f).Value(), 1e30f);
}

TEST_F(ParameterTest, GoesTowardsATargetAndNeverPastIt) {
    using enum OffsetToTargetMode;
    struct Case {
        float From, Target, Share;
        OffsetToTargetMode Mode;
        float To;
    };
    // The share is taken of the distance: from 40 to 80 half of it is 20, giving 60. Up leaves a
    // value above the target alone, Down one below it. A share of 2 would take 90 down to 70, but
    // it stops at 80.
    for (auto [from, target, share, mode, to] :
         {Case{40, 80, 0.5f, Up, 60}, Case{90, 80, 0.5f, Up, 90}, Case{90, 80, 0.5f, DoubleSide, 85},
          Case{40, 80, 0.5f, Down, 40}, Case{90, 80, 2, Down, 80}, Case{40, 80, 1, DoubleSide, 80}}) {
        Parameter parameter(from, 0, 100);
        parameter.OffsetToTarget(target, share, mode);
        EXPECT_EQ(parameter.Value(), to) << from << " to " << target;
    }
}

TEST_F(ParameterTest, TheMovedPartGivesWayToTheConstantOne) {
    // The value is the sum of both parts, 50 moved and 30 constant, and listeners hear the sum. At
    // the limit of 100 the moved part shrinks: with a constant 60 it keeps 40. Set changes only
    // the moved part, so 20 + 30 give 50.
    DoubleParameter danger(50, 30, 0, 100);
    auto hearing = Hear(danger);
    danger.Inc(40);
    EXPECT_EQ(Heard, (Changes{{80, 100}}));
    danger.SetConstantValue(60);
    EXPECT_EQ(danger.Value(), 100);
    EXPECT_EQ(danger.DynamicValue(), 40);
    danger.SetConstantValue(150);
    EXPECT_EQ(danger.Value(), 100);
    danger.SetConstantValue(30);
    danger.Set(20);
    EXPECT_EQ(danger.Value(), 50);
}

TEST_F(ParameterTest, ASetForwardsSavesAndRestores) {
    Parameters<ParameterType> set;
    std::vector<ParameterType> heard;
    auto hearing = set.OnParamValueChanged.Subscribe([&](ParameterType type, float, float) { heard.push_back(type); });
    auto first = std::make_shared<Parameter>(10.f, 0.f, 100.f), second = std::make_shared<Parameter>(20.f, 0.f, 100.f);
    set.Add(ParameterType::Looks, first);
    // The type is taken already, so this one is ignored, and changing it later is not heard from
    // the set.
    set.Add(ParameterType::Looks, second);
    set.Add(ParameterType::Dangerous, std::make_shared<DoubleParameter>(5.f, 7.f, 0.f, 100.f));
    EXPECT_EQ(set.Get(ParameterType::Looks), first.get());
    EXPECT_EQ(set.Get(ParameterType::Karma), nullptr);
    second->Set(1);
    set.GetDouble(ParameterType::Dangerous)->Inc(1);
    EXPECT_EQ(heard, (std::vector{ParameterType::Looks, ParameterType::Dangerous}));

    // Plain and double parameters are saved in separate lists, so this one holds Looks only.
    auto plain = set.SaveList();
    ASSERT_EQ(plain.size(), 1u);
    EXPECT_EQ(plain[0].Id, "Looks");
    // Two altered copies test the reading: an unknown name is skipped, while a number in text is
    // taken as the value of the type. With Looks and the double one that makes three.
    plain.push_back(plain[0]);
    plain[1].Id = "NoSuchThing";
    plain.push_back(plain[0]);
    plain[2].Id = "15";
    Parameters<ParameterType> restored;
    restored.Restore(plain);
    restored.Restore(set.SaveDoubleList());
    EXPECT_EQ(restored.All().Count(), 3u);
    EXPECT_EQ(restored.Get(ParameterType::Looks)->Value(), 10);
    EXPECT_TRUE(restored.Get(static_cast<ParameterType>(15)));
    EXPECT_EQ(restored.GetDouble(ParameterType::Dangerous)->Value(), 13);
}

TEST_F(ParameterTest, ProductivityStartsFromNothing) {
    Productivity productivity(35);
    // The step is a share of the whole scale: 0.1 adds 10 to 35.
    productivity.IncNormalized(0.1f);
    EXPECT_EQ(productivity.Value(), 45);
    EXPECT_EQ(productivity.SaveData().Id, "");
}

TEST_F(ParameterTest, DatesCountMonths) {
    struct Case {
        int Months, Years, Rest;
    };
    // Years are cut towards zero and the rest keeps the sign: -13 is -1 year and -1 month, -5 is
    // no year and -5 months.
    for (auto [months, years, rest] : {Case{29, 2, 5}, Case{-13, -1, -1}, Case{-5, 0, -5}, Case{12, 1, 0}}) {
        EXPECT_EQ(WorldDate::FromMonths(months).TotalYears(), years);
        EXPECT_EQ(WorldDate::FromMonths(months).Months(), rest);
    }
    EXPECT_EQ(WorldDate::MaxValue + WorldDate::FromMonths(1), WorldDate::MinValue) << "terms without end wrap around";

    WorldDateModule clock(WorldDate::FromMonths(132));
    // An end of MinValue means still running, so the period is measured up to the clock: 132 - 120
    // = 12. An end equal to the start is a real end and gives 0.
    EXPECT_EQ((Period{WorldDate::FromMonths(120), WorldDate::MinValue}.Duration().TotalMonths()), 12);
    EXPECT_EQ((Period{WorldDate::FromMonths(120), WorldDate::FromMonths(120)}.Duration().TotalMonths()), 0);
    clock.SetMode(WorldDateMode::HalfYear);
    clock.NextIteration();
    clock.Reset();
    EXPECT_EQ(clock.Mode(), WorldDateMode::HalfYear);
    EXPECT_EQ(WorldDateModule().Mode(), WorldDateMode::FullYear);
}

TEST_F(ParameterTest, RangesReachBothEnds) {
    std::set<int> drawn;
    // With three values and 200 draws, missing one of them by chance is practically impossible.
    for (int i = 0; i < 200; ++i) drawn.insert(Range(1, 3).GetRandom());
    EXPECT_EQ(drawn, (std::set{1, 2, 3}));
    EXPECT_EQ(Range(3, 3).GetRandom(), 3);
    EXPECT_TRUE(Range(1, 5).Contains(5));
    EXPECT_FALSE(Range(1, 5).Contains(5.5f));
    // Halved as a fraction: (-3 + 2) / 2 is -0.5, not 0.
    EXPECT_EQ(Range(-3, 2).GetAverage(), -0.5f);
}

} // namespace
