/*
 * Tests what a member can do in a gang: hustles, tasks, bribes, turf, squad jobs, laundering and
 * leaving. The usual path is to join through the fixture at a chosen rank, tap an entry, and
 * answer while the random draw is fixed on one side of the chance. Popup texts, money, standing
 * and membership then show which way it went. Sums count from the 10000 that the character starts
 * with.
 */
#include "game/crime/gangs/Gangster.h"

using namespace Components;

namespace {

struct GangWork : Gangster {
    /// Presses the first button while every draw is this one.
    void Confirm(float draw) {
        DrawsAre(draw);
        Answer(0, false);
        // The fixed draw is lifted before the game settles, so that it decides the answer and not
        // what follows from it.
        Chance() = {};
        Game.Settle();
    }
    void Offer(Nav entry, float steps, float draw) {
        ASSERT_TRUE(Tap(entry));
        All<SliderView>().at(0)->Slider.Set(steps);
        Confirm(draw);
    }
    std::size_t Businesses() const { return Belongings::Of(*Model.World(), Me->Id, AssetItemType::Business).size(); }
    // AddAuthority takes a difference, so going from 0.4 to 0 adds -0.4.
    void SetPower(float authority) const { Mine.Gang().AddAuthority(authority - Mine.Gang().Authority()); }
};

TEST_F(GangWork, AYearPaysByRankAndZone) {
    Join(GangType::OrdinaryGang, 2);
    MyEntity.At<GangMemberComponent>().IncomeBase = 1000;
    // Moves the zone to 0.1 whatever share the town gave the gang; without a known base and zone
    // the sum below could not be foretold.
    Mine.Gang().AddZone(0.1f - Mine.Gang().Zone());
    EXPECT_NEAR(Mine.Income(), 3101.4f, 0.01f);
    const float before = Money();
    // BeginYear leaves the popups of the year unanswered, so no answer can change the money being
    // measured.
    BeginYear();
    EXPECT_NEAR(Money() - before, 3101.4f, 1);
}

TEST_F(GangWork, ThreeHustlesAYearCount) {
    Join();
    Mine.SetStanding(0);
    for (int i = 0; i < 4; ++i) {
        Tap(Nav::StreetHustleActivity);
        EXPECT_TRUE(Tells("crime/gangs/StreetHustle", i < 3 ? "street_hustle_pp/content" : "too_much_pp/content"));
        Answer();
    }
    // Three hustles that bring 0.01 to 0.02 each add up to 0.03 to 0.06, which is the range
    // accepted here.
    EXPECT_NEAR(Mine.Standing(), 0.045f, 0.0151f);
}

TEST_F(GangWork, ATaskPaysOrEndsWithThePolice) {
    Join();
    Tap(Nav::SeekAJobActivity);
    Confirm(0);
    EXPECT_EQ(Money(), 10800);
    Answer();
    Tap(Nav::SeekAJobActivity);
    // The same task that paid 800 at a draw of 0 ends as a recorded crime at 0.95, yet the
    // membership stays.
    Confirm(0.95f);
    ASSERT_EQ(Me->CrimeHistoryList.size(), 1u);
    EXPECT_EQ(Me->CrimeHistoryList[0]->CrimeType, CrimeType::OrganizedCrime);
    EXPECT_TRUE(Mine);
}

TEST_F(GangWork, AnOfficerIsOnlyPromisedTheSum) {
    Join(GangType::OrdinaryGang, 4);
    SetPower(0);
    const float before = Mine.PoliceConnections();
    Offer(Nav::BribePoliceOfficer, 1000, 0.74f);
    EXPECT_NEAR(Mine.PoliceConnections() - before, 0.03f, 1e-5);
    EXPECT_EQ(Money(), 10000);
}

TEST_F(GangWork, ABribeThatFailsSaysSoAndStaysPaid) {
    Join(GangType::OrdinaryGang, 6);
    SetPower(0);
    const float before = Mine.PoliceConnections();
    // One step of this slider is worth 1000: 20 steps exceed the 10000 in hand and are refused,
    // while the 5 steps further down cost 5000 even though the bribe fails.
    Offer(Nav::BribeThePolice, 20, 0.9f);
    EXPECT_TRUE(Tells("", "not_enough_money"));
    Answer();
    Offer(Nav::BribeThePolice, 5, 0.37f);
    EXPECT_TRUE(Tells("crime/gangs/BribeThePolice", "content_failed_result"));
    EXPECT_EQ(Mine.PoliceConnections(), before);
    Answer();
    EXPECT_EQ(Money(), 5000);
}

TEST_F(GangWork, TurfIsWonBelowTheChanceAndNoZoneLeavesTheTown) {
    Join(GangType::OrdinaryGang, 7);
    const Gang enemy = Gang::All()[1];
    // Pushes both shares to the ends of their range, so that winning more turf must leave them at
    // exactly 0 and 1.
    enemy.AddZone(-1);
    Mine.Gang().AddZone(1);
    Tap(Nav::SeizeTerritory);
    // Seven are on offer: the eight gangs of the town without my own.
    EXPECT_EQ(Options(1).size(), 7u);
    Choose({0, 0});
    Confirm(0);
    EXPECT_TRUE(Tells("crime/gangs/SeizeTerritory", "content_success_result"));
    EXPECT_EQ(enemy.Zone(), 0);
    EXPECT_EQ(Mine.Gang().Zone(), 1);
}

TEST_F(GangWork, ASquadIsHiredEquippedSentAndLost) {
    Join(GangType::MotoGang, 4);
    EXPECT_FALSE(Tap(Nav::GangPlanAJobActivity));
    Tap(Nav::GangSquadRecruitMember);
    Answer(0);
    Answer(0);
    ASSERT_EQ(Gangs::Squad().size(), 1u);
    EXPECT_FALSE(Tap(Nav::GangSquadRecruitMember));
    ecs::Entity hired = Gangs::Squad()[0];
    // Fixed values replace those the recruit came with, so that the strength after the gear and
    // the 62% can be foretold.
    hired.Put(GangSquadMemberComponent{0.98f, 0.47f});

    Tap(Nav::GangSquadGearUpMembers);
    Confirm(0);
    Answer();
    EXPECT_EQ(Money(), 8500);
    EXPECT_EQ(hired.At<GangSquadMemberComponent>().Strength(), 1);

    Tap(Nav::GangPlanAJobActivity);
    // The chance stays hidden until the choice is made. After that, 0.5 lies below 62% and wins
    // 11000, while 0.7 lies above it and costs the member.
    EXPECT_EQ(All<InfoTextView>().at(1)->GetValueText(), "??%");
    Choose({1, 0});
    EXPECT_EQ(All<InfoTextView>().at(1)->GetValueText(), "62%");
    Confirm(0.5f);
    Answer();
    EXPECT_EQ(Money(), 8500 + 11000);

    Tap(Nav::GangPlanAJobActivity);
    Choose({1, 0});
    Confirm(0.7f);
    Answer();
    EXPECT_TRUE(Gangs::Squad().empty());
    EXPECT_FALSE(Membership(hired));
    EXPECT_TRUE(RosterIsWhole());
}

TEST_F(GangWork, AFrontIsBoughtAndLostToASnitch) {
    Join(GangType::OrdinaryGang, 4);
    SetMoney(MyEntity, 500000);
    Tap(Nav::LaunderMoney);
    // Here the low draw is the bad one: 0.2 fails, and 0.5 goes through.
    Confirm(0.2f);
    EXPECT_TRUE(Tells("crime/gangs/LaunderMoney", "unsuccessful"));
    Answer();
    Tap(Nav::LaunderMoney);
    Chance().Script({0.5f});
    Answer(0);
    Answer(0);
    Answer();
    ASSERT_EQ(Businesses(), 1u);

    Mine.SetRank(7);
    Mine.Add(GangValue::PoliceConnections, 1);
    Tap(Nav::LeaveGang);
    Chance().Script({0});
    Answer(1);
    Answer();
    EXPECT_FALSE(Mine);
    EXPECT_EQ(Businesses(), 0u);
    EXPECT_TRUE(IsOver());
}

TEST_F(GangWork, AFrontThatCannotBePaidIsRememberedWhoeverCloses) {
    Join(GangType::OrdinaryGang, 4);
    Tap(Nav::LaunderMoney);
    Chance().Script({0.5f});
    Answer(0);
    // The money vanishes between the offer and the payment, so the purchase fails at its second
    // step.
    SetMoney(MyEntity, 0);
    Answer(0);
    EXPECT_TRUE(Tells("crime/gangs/LaunderMoney", "issue_not_has_money"));
    Escape();
    // The diary line may have several wordings, so any one of them is accepted. It must be there
    // although the popup was closed without a button.
    EXPECT_TRUE(std::ranges::count(LocalizationProvider::GetAll({"crime/gangs/LaunderMoney"}, "log_unsuccessful"),
                                   LastDiaryLine()));
    EXPECT_TRUE(IsOver());
}

TEST_F(GangWork, LeavingIsTriedOnceAYearAndGetsHarderWithRank) {
    Join(GangType::OrdinaryGang, 1);
    Tap(Nav::LeaveGang);
    // The draws 0.43 and 0.41 enclose the chance at rank 1: the first fails, the second, a year
    // later, succeeds.
    Confirm(0.43f);
    Answer();
    ASSERT_TRUE(Mine);
    Tap(Nav::LeaveGang);
    EXPECT_TRUE(Tells("crime/gangs/LeaveTheGang", "too_much_pp/content"));
    Answer();
    PassYear();
    Tap(Nav::LeaveGang);
    Confirm(0.41f);
    EXPECT_FALSE(Mine);
}

} // namespace
