/*
 * Tests how money runs out and how it comes in: bankruptcy, inheritance and the lottery. Debt
 * plays the whole game through its popups. Heirs mostly puts a small family into a world of its
 * own, where InheritanceSystem runs alone. Tickets fixes the draw and measures what a ticket
 * changes in the wallet. The popups stand in a queue, so the order of the answers matters
 * throughout.
 */
#include "game/economy/Bankruptcy.h"
#include "game/economy/Lottery.h"
#include "game/economy/things/Shopper.h"
#include "game/health/DeathSystem.h"
#include "game/model/person/RoleComponents.h"

using namespace Components;

namespace {

struct Debt : Shopper {
    void Owe(float debt) {
        SetMoney(MyEntity, -debt);
        Game.Settle();
    }
    static testing::AssertionResult Hears(const std::string& what) {
        return Tells("economy/Bankruptcy", what + "/description");
    }
    /// A year on, up to the bank's popup; the others are answered.
    void YearOn() {
        Model.NextIteration();
        Game.Settle();
        while (CurrentPopup() && !Hears("bankruptcy") && !Hears("bankrupt")) Answer(0);
    }
    void GoBankrupt(float debt) {
        Owe(debt);
        // A failed ASSERT leaves only this helper, and the test that called it goes on.
        ASSERT_TRUE(Hears("warning"));
        Answer(2);
        YearOn();
    }
};

TEST_F(Debt, LeadsFromAWarningToForcedSalesAndCanComeAgain) {
    Thing dear = Own(AssetItemType::Jewelry, 2000);
    for (float value : {100, 300, 5000}) Own(AssetItemType::Jewelry, value);
    Own(AssetItemType::Car, 10000);
    // Half a dollar short of the limit: 999.5 is let pass, while 1,000 brings the warning at the
    // end of this test.
    Owe(999.5f);
    EXPECT_TRUE(IsOver());
    GoBankrupt(1200);
    ASSERT_TRUE(Hears("bankruptcy"));
    EXPECT_EQ(*All<ActionButtonView>().at(0)->Button.Text, "Sell cars, up to $5,000");

    Answer(2);
    ASSERT_EQ(Where(), Nav::AssetsScreen);
    Walk({Nav::AssetItem, Nav::Sell});
    EXPECT_EQ(Sums(), std::vector<std::string>{"50"}) << "half of the cheapest, as it would be paid";
    Escape();
    Ask(NavigationHome{});
    ASSERT_TRUE(Hears("bankruptcy"));

    Answer(1);
    // The cheapest go first: 50, 150 and 1,000 make exactly the 1,200 owed, so the 5,000 jewel and
    // the car remain.
    EXPECT_FLOAT_EQ(Money(), 0) << "100, 300 and 2,000 at half their worth";
    EXPECT_EQ(Mine().size(), 2u);
    ASSERT_TRUE(Hears("debts"));
    Answer();
    EXPECT_TRUE(IsOver());
    // The process ended with the debt, so a new debt begins with a warning again.
    Owe(1000);
    EXPECT_TRUE(Hears("warning"));
}

TEST_F(Debt, WithNothingToSellIsToldOnce) {
    GoBankrupt(5000);
    ASSERT_TRUE(Hears("bankrupt"));
    Answer();
    while (CurrentPopup() && !Hears("bankrupt")) Answer(0);
    // Stops at a second "bankrupt" popup, should one come, and the next check would then fail.
    YearOn();
    EXPECT_TRUE(IsOver());
    EXPECT_TRUE(Bankruptcy::IsStarted(World));
}

TEST_F(Debt, StaysBehindWithItsLife) {
    GoBankrupt(5000);
    while (Game.AnswerPopup()) Game.Settle();
    Game.NewLife();
    while (Game.AnswerPopup()) Game.Settle();
    // The old handle still means the character of the life before, so it has to be fetched anew.
    MyEntity = Model.GetFirst<CharacterComponent>();
    EXPECT_FALSE(MyEntity.Has<BankruptcyProcess>());
    Owe(1000);
    EXPECT_TRUE(Hears("warning"));
}

TEST_F(Debt, OpensNoShopInPrisonAndIsSilentAfterDeath) {
    Me->SubLocationType = SubLocationType::Prison;
    Owe(5000);
    ASSERT_TRUE(Hears("warning"));
    // The warning usually offers more, as GoBankrupt picks its third answer.
    EXPECT_EQ(All<ActionButtonView>().size(), 1u);
    Answer();
    Me->SubLocationType = SubLocationType::World;
    // Taken off while the 5,000 are still owed, so that the last check shows that a dead character
    // is not given a new process.
    MyEntity.Remove<BankruptcyProcess>();
    Death::Kill(MyEntity, DeathType::Old);
    Game.Settle();
    EXPECT_FALSE(MyEntity.Has<BankruptcyProcess>());
}

/// The rule alone, on a family that the test makes.
struct Heirs : Shopper {
    ecs::Entity Relative(FamilyRelationshipType family, float money, float relationship = 50) {
        auto npc = std::make_shared<Npc>(BaseObject::NewId(), WorldDate{}, nullptr, nullptr, 0);
        npc->FamilyRelationship = family;
        npc->Parameters->Add(ParameterType::Relationship, std::make_shared<Parameter>(relationship, 0, 100));
        ecs::Entity entity = Family->Post(NpcComponent{"", npc});
        SetMoney(entity, money);
        return entity;
    }
    /// What the character gets of two parents who leave this between them.
    float Bury(float money, float things, float fondness) {
        ecs::Entity me = Family->Post(CharacterComponent{"", Me});
        SetMoney(me, 0);
        // One parent likes the character 5 less and the other 5 more, so only their average is the
        // given fondness: 20 comes from 15 and 25.
        for (float difference : {-5, 5}) {
            ecs::Entity parent = Relative(FamilyRelationshipType::Parent, money / 2, fondness + difference);
            parent.Put(IsDeathEvent{});
            Ownership::HandOver(*Family, Make(AssetItemType::Car, things / 2), parent.At<NpcComponent>().Npc.get());
        }
        // Only this one system runs, so nothing else can move the money. The tracker has to be
        // injected before Init.
        ecs::Group rule(*Family);
        rule.Inject(Model.GetTracker());
        rule.Add((*ecs::Catalog::Instance().FindSystem("InheritanceSystem"))());
        rule.Init();
        rule.Run();
        return Money(me);
    }
    std::unique_ptr<ecs::World> Family = std::make_unique<ecs::World>();
};

TEST_F(Heirs, ShareByHowMuchTheyWereLiked) {
    struct Case {
        float Money, Things, Fondness, Mine, Sibling, SiblingLikesMe;
    };
    // Three heirs share 9,000 in money and 3,000 in things. At 25.5 each gets 4,000. At 80 the
    // things go to the character on top of a third of the money, 3,000 + 3,000, and at 95
    // everything does. A debt is first paid from the things, 3,000 - 1,000 = 2,000, and one that
    // is larger leaves nothing, but is not inherited.
    for (Case test : {Case{9000, 3000, 20, 0, 6000, 50},
                      {9000, 3000, 25.5f, 4000, 4000, 50},
                      {9000, 3000, 80, 6000, 3000, 40},
                      {9000, 0, 80, 3000, 3000, 50},
                      {9000, 3000, 95, 12000, 0, 20},
                      {-1000, 3000, 80, 2000, 0, 40},
                      {-9000, 3000, 95, 0, 0, 50}}) {
        // A fresh world for each case, or the heirs and the dead of the last one would share
        // again.
        Family = std::make_unique<ecs::World>();
        Relative(FamilyRelationshipType::Sibling, 0);
        ecs::Entity sibling = Relative(FamilyRelationshipType::StepSibling, 0);
        EXPECT_FLOAT_EQ(Bury(test.Money, test.Things, test.Fondness), test.Mine);
        EXPECT_FLOAT_EQ(Money(sibling), test.Sibling);
        EXPECT_FLOAT_EQ(sibling.At<NpcComponent>().Npc->Parameters->Get(ParameterType::Relationship)->Value(),
                        test.SiblingLikesMe);
        // No line in the diary may speak of a negative sum.
        EXPECT_EQ(LastDiaryLine().find("$-"), std::string::npos);
    }
}

TEST_F(Heirs, WaitWhileParentsLiveWhoShareIt) {
    Relative(FamilyRelationshipType::StepParent, 0);
    ecs::Entity other = Relative(FamilyRelationshipType::StepParent, 0);
    // Even a fondness of 95 brings nothing here, as the two living step-parents take 6,000 each.
    EXPECT_EQ(Bury(9000, 3000, 95), 0);
    EXPECT_EQ(Money(other), 6000);
}

TEST_F(Heirs, AreToldOnceWhenTheParentsDie) {
    for (ecs::Entity parent : Parents) {
        parent.At<NpcComponent>().Npc->Parameters->Get(ParameterType::Relationship)->Set(100);
        // All die before the game settles; otherwise one who still lives could inherit from the
        // other.
        Death::Kill(parent, DeathType::Old, {}, true);
    }
    Game.Settle();
    EXPECT_EQ(Shown("header"), "Inheritance");
    Answer();
    EXPECT_TRUE(IsOver());
    EXPECT_EQ(Money(), 10000 + 10000 * static_cast<float>(Parents.size()));
}

struct Tickets : Shopper {
    /// What it brought, less its price.
    float Play(float draw) {
        const float before = Money();
        EXPECT_TRUE(Tap(Nav::Lottery));
        // Set between the tap and the answer, so that the ticket itself gets this draw.
        DrawsAre(draw);
        Answer();
        Game.Pass(2);
        // Kept before the popup is answered, as its text is gone afterwards.
        Told = Shown();
        Answer();
        EXPECT_TRUE(IsOver());
        return Money() - before;
    }
    std::string Told;
};

TEST_F(Tickets, WinByTheirBandAndTheSixthIsGivenBack) {
    EXPECT_EQ(Play(0.5f), -10);
    EXPECT_EQ(Play(0.96f), 47 - 10) << "40, and nearly a fifth more";
    EXPECT_EQ(Play(0.9995f), -10) << "beyond the jackpot's narrow band";
    // With both ends equal the jackpot no longer depends on a draw. Its cents are dropped:
    // 123,456.3 pays 123,456.
    SettingsProvider::Get<LotterySettings>().JackpotRange = {123456.3f, 123456.3f};
    EXPECT_EQ(Play(0), -10);
    EXPECT_EQ(Play(0.99901f), 123456 - 10);
    EXPECT_NE(Told.find("123,456"), std::string::npos) << Told;
    EXPECT_EQ(std::ranges::count(Model.GetTracker()->GetTracks<TrackPair>(),
                                 TrackPair{TrackPairKey::LotteryResult, "Jackpot"}, &Track<TrackPair>::Data),
              1);
    // The same draw brought 37 before. The sixth ticket of the day changes nothing, and is not
    // counted as a visit either.
    EXPECT_EQ(Play(0.96f), 0);
    EXPECT_EQ(Visits::Today("Lottery"), 5);
}

TEST_F(Tickets, AreForAdultsAlsoWhenAWinComesByNotice) {
    // Even with this setting at 0 a character of 17 gets no ticket, and the 500 that come by
    // notice are not paid. Only the 70 at 18 arrive.
    SettingsProvider::Get<LotterySettings>().AdultAge = 0;
    SetAge(*Me, 17);
    EXPECT_FALSE(Tap(Nav::Lottery));
    Ask(PushLotteryWinComponent{500});
    SetAge(*Me, 18);
    Ask(PushLotteryWinComponent{70});
    Answer();
    EXPECT_EQ(Money(), 10070);
    EXPECT_TRUE(IsOver());
}

} // namespace
