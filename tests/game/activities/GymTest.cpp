/*
 * Walks through the gym's rules in one life: the age limit, the price, four paid visits and a
 * fifth that takes no money.
 */
#include "Afternoon.h"

namespace {

using Gym = Afternoon;

TEST_F(Gym, TheFifthVisitOfAYearCostsAVideoAndNoMoney) {
    SetAge(*Me, 11);
    EXPECT_EQ(Entry(Nav::ActiveLife) != nullptr, true);
    EXPECT_EQ(Entry(Nav::Gym)->GetButtonData().Description, "From 12");
    EXPECT_FALSE(Tap(Nav::Gym));
    SetAge(*Me, 18);
    // The first button leaves without a visit, so neither round counts towards the five visits
    // checked at the end.
    for (float money : {1.f, 10000.f}) {
        SetMoney(MyEntity, money);
        ASSERT_TRUE(Tap(Nav::Gym));
        EXPECT_EQ(bool(All<ActionButtonView>().at(1)->Find("tooDear")->Active), money < 5);
        Answer(0);
    }
    // A set keeps equal prices once, so a size of 1 means that all four were the same.
    std::set<float> prices;
    for (int visit = 0; visit < 4; ++visit) {
        float before = Money(), skill = My(SkillType::Physical).Value();
        ASSERT_TRUE(Tap(Nav::Gym));
        Answer();
        EXPECT_TRUE(Tells("activities/Gym", "gym/success"));
        Answer();
        prices.insert(before - Money());
        EXPECT_GT(My(SkillType::Physical).Value(), skill);
    }
    EXPECT_EQ(prices.size(), 1u) << "one price a year";
    EXPECT_GE(*prices.begin(), 5);
    float before = Money();
    Tap(Nav::Gym);
    EXPECT_TRUE(Tells("activities/Gym", "gym/toomuch"));
    Answer();
    Answer();
    EXPECT_EQ(Visits::Today("Gym"), 5);
    EXPECT_EQ(Money(), before);
    EXPECT_TRUE(IsOver());
}

} // namespace
