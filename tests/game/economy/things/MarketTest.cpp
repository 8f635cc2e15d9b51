/*
 * Tests the trade in things as a player meets it, through screens, buttons and popups, and also by
 * requests sent straight to the game. The first tests follow a thing from purchase to sale or
 * gift, with the upkeep it costs. Later ones cover trades that must be refused, the stress of
 * selling, and what people do when they are given a fake. Sums reads the amounts shown in a popup,
 * so that they can be compared with what the wallet really loses.
 */
#include "game/core/MathUtils.h"
#include "game/economy/FinancesEvents.h"
#include "game/economy/market/AssetGifts.h"
#include "game/economy/things/Shopper.h"
#include "game/social/Fight.h"
#include "game/social/Insult.h"
#include "game/social/requests/BreakRequests.h"
#include "game/social/requests/UnfriendRequest.h"
#include "game/ui/ScreenEvents.h"

using namespace Components;

namespace {

using Market = Shopper;

TEST_F(Market, ACarIsBoughtDrivenRepairedAndSoldThroughItsButtons) {
    ASSERT_TRUE(Walk({Nav::AssetsScreen, Nav::Shopping, Nav::CarDealer}));
    std::vector<float> prices;
    for (auto* row : Rows(Nav::AssetItem)) prices.push_back(row->Point()->GetButtonData().MoneyValue);
    ASSERT_EQ(prices.size(), 10u);
    EXPECT_TRUE(std::ranges::is_sorted(prices));
    Walk({Nav::AssetItem});
    // The first answer only opens the offer, with the money in hand and the price; the second one
    // buys.
    Answer();
    EXPECT_EQ(Sums(), (std::vector<std::string>{"10,000", MathUtils::ToMoneyString(prices[0])}));
    Answer();
    ASSERT_EQ(Mine().size(), 1u);
    Thing car = Mine().front();
    EXPECT_FLOAT_EQ(Money(), 10000 - prices[0]);
    EXPECT_EQ(Rows(Nav::AssetItem).size(), 9u);

    // Worn on purpose, so that the repair further down has something to do.
    car->Condition().Set(50);
    Ask(NavigationInstantChangePoint{Nav::AssetsScreen});
    ASSERT_TRUE(Walk({Nav::AssetItem}));
    EXPECT_TRUE(Rows(Nav::Party).empty() && Rows(Nav::Donate).empty());
    EXPECT_FALSE(Walk({Nav::Drive})) << "without a licence";
    Me->DrivingTestPass();
    // The licence was given past the screen, which has to be drawn again before Drive can be
    // pressed.
    Ask(UpdateCurrentScreen{});
    My(ParameterType::Happiness).Multiplier = 1;
    // Each drive brings one point less than the one before, down to 0. Happiness is set back each
    // time so that its upper limit cannot cut the gain.
    for (float joy : {4, 3, 2, 1, 0, 0}) {
        My(ParameterType::Happiness).Set(0);
        const float before = My(ParameterType::Happiness).Value();
        ASSERT_TRUE(Walk({Nav::Drive}));
        EXPECT_NEAR(My(ParameterType::Happiness).Value() - before, joy, 0.01);
        Answer();
    }

    float money = Money();
    Walk({Nav::Repair});
    const std::string agreed = Sums().at(0);
    Answer();
    EXPECT_NEAR(money - Money(), std::stof(agreed), 1);
    EXPECT_GE(car->Condition().Value(), 65);
    Answer();

    money = Money();
    Walk({Nav::Sell});
    Answer();
    // A sale pays 60 percent of the price: 3,000 for a car of 5,000.
    EXPECT_NEAR(Money() - money, prices[0] * 0.6f, 0.01);
    EXPECT_EQ(Where(), Nav::AssetsScreen);
    EXPECT_TRUE(Rows(Nav::AssetItem).empty());
    EXPECT_TRUE(IsOver());
    // No text was looked up in vain on the whole way.
    EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>{});
}

TEST_F(Market, UpkeepIsShownAsItIsChargedAndEndsWithAGift) {
    Thing bike = Buy(AssetItemType::Motorcycle);
    Own(AssetItemType::RealEstate, 200000); // a present
    // Only the bike costs upkeep, 2 percent of its value; the home was a present and adds to the
    // worth alone.
    const float upkeep = bike->EstimatedValue * 0.02f;
    Ask(ShowFinancesPopup{});
    EXPECT_EQ(Sums(), (std::vector<std::string>{"10,000", "0", MathUtils::ToMoneyString(upkeep),
                                                MathUtils::ToMoneyString(200000 + bike->EstimatedValue)}));
    Answer();
    ChargeYear();
    EXPECT_NEAR(Money(), 10000 - upkeep, 0.01);

    ASSERT_TRUE(Walk({Nav::AssetsScreen, Nav::AssetItem, Nav::Gift}));
    auto npc = NavigationUtils::NpcOf(*Rows(Nav::NpcScreen).front()->Point());
    // Looks like a placeholder, and must not upset the texts that the name is put into.
    npc->FirstName = "{7} {";
    Parameter& relationship = *npc->Parameters->Get(ParameterType::Relationship);
    relationship.Set(50);
    Walk({Nav::NpcScreen});
    Answer();
    EXPECT_EQ(bike->OwnerId, npc->Id);
    EXPECT_GT(relationship.Value(), 50);
    EXPECT_EQ(Where(), Nav::AssetsScreen);
    ChargeYear();
    // The same sum as a year ago: the bill went away with the bike.
    EXPECT_NEAR(Money(), 10000 - upkeep, 0.01);
}

TEST_F(Market, NothingIsTradedThatIsNotThereToTrade) {
    Thing car = Buy(AssetItemType::Car);
    Ask(AssetItemProcessPurchasing{car});
    EXPECT_NEAR(Money(), 10000, 0.01) << "what is mine is not paid twice";

    auto mother = Parents[0].At<NpcComponent>().Npc, father = Parents.back().At<NpcComponent>().Npc;
    Ownership::HandOver(World, car, mother.get());
    // The car is the mother's now, so none of these four requests may move it or any money.
    Ask(AssetItemSell{car});
    Ask(AssetItemDonation{car});
    Ask(AssetItemGift{car, father});
    Ask(AssetItemProcessPurchasing{car});
    EXPECT_EQ(car->OwnerId, mother->Id);
    EXPECT_NEAR(Money(), 10000, 0.01);

    SetMoney(MyEntity, 1);
    Ask(AssetItemProcessPurchasing{CheapestOnSale(AssetItemType::Car)});
    EXPECT_TRUE(Tells("", "not_enough_money"));
    EXPECT_TRUE(Mine().empty());
}

TEST_F(Market, ASaleIsStressfulWhenItIsEarlyOrTheLastOfItsKind) {
    // Both ends are the same, which takes chance out of the penalty.
    SettingsProvider::Get<AssetsSettings>().LastItemSellPenalty = {7, 7};
    Parameter& stress = My(ParameterType::Stress);
    stress.Multiplier = 1;
    struct Case {
        AssetItemType Kind;
        int Years, Others;
        float Stress;
    };
    // The first car is both early and the last, 5 + 7 = 12; after a year only the 7 remain, and
    // with another car in the garage nothing does. That other car stays for the rest of the test,
    // so cases that sell the last car must come before it.
    for (Case test : {Case{AssetItemType::Car, 0, 0, 12},
                      {AssetItemType::Car, 1, 0, 7},
                      {AssetItemType::Car, 1, 1, 0},
                      {AssetItemType::RealEstate, 0, 1, 5},
                      {AssetItemType::Jewelry, 0, 0, 2},
                      {AssetItemType::Business, 0, 0, 0}}) {
        Thing thing = Own(test.Kind, 1000);
        thing->DateOwned -= WorldDate::FromYears(test.Years);
        if (test.Others) Own(test.Kind, 1);
        const float before = stress.Value();
        Ask(AssetItemSell{thing});
        EXPECT_NEAR(stress.Value() - before, test.Stress, 0.01) << reflect::NameOf(test.Kind) << test.Years;
    }
}

TEST_F(Market, AHomeIsForPartiesAndCanBeDonated) {
    Own(AssetItemType::RealEstate, 1001);
    ASSERT_TRUE(Walk({Nav::AssetsScreen, Nav::AssetItem, Nav::Party}));
    Answer();
    EXPECT_EQ(
        Model.GetTracker()->EventsOf(LifeEventType::ActivityVisited).back().Get(TrackPairKey::RealEstateAssetType),
        "Flat");
    Walk({Nav::Donate});
    Answer();
    Answer();
    EXPECT_TRUE(Mine().empty());
    EXPECT_EQ(Where(), Nav::AssetsScreen);
    const auto& event = Model.GetTracker()->EventsOf(LifeEventType::AssetSold).back();
    EXPECT_EQ(event.Get(TrackPairKey::CostItem), "Donation");
    EXPECT_EQ(event.Get(TrackPairKey::Money), "600");
}

TEST_F(Market, TheScreenOfAThingThatIsTakenAwayCloses) {
    Thing car = Own(AssetItemType::Car, 1000);
    ASSERT_TRUE(Walk({Nav::AssetsScreen, Nav::AssetItem}));
    // Taken away behind the screen's back, without a button that would lead elsewhere.
    Ownership::Release(World, car);
    Game.Pass(2);
    EXPECT_EQ(Where(), Nav::AssetsScreen);
}

TEST_F(Market, AFakeThatIsSeenThroughStaysMineAndHasItsConsequences) {
    using enum PersonalRelationshipType;
    struct Case {
        PersonalRelationshipType Bond;
        float Relationship;
        ecs::TypeId Request;
        int Age = 30;
        FamilyRelationshipType Family = FamilyRelationshipType::None;
    };
    const ecs::TypeId insult = ecs::IdOf<NpcRequests::InsultRequest>(), fight = ecs::IdOf<FightRequestFromNpc>();
    // An array, so that a failure can tell the index of its case. A friend above 80 only insults;
    // at 80 an adult starts a fight, but one of 17 does not; at 40 the bond itself is broken, each
    // kind by its own request.
    const Case cases[] = {{None, 0, insult, 30, FamilyRelationshipType::Sibling},
                          {Enemy, 0, insult},
                          {Friend, 81, insult},
                          {Friend, 80, fight},
                          {Friend, 80, insult, 17},
                          {Friend, 40, ecs::IdOf<UnfriendRequest>()},
                          {SignificantOther, 40, ecs::IdOf<BreakRequest>()},
                          {Engaged, 40, ecs::IdOf<BreakEngagementRequest>()},
                          {Partner, 40, ecs::IdOf<DivorceRequest>()}};
    Thing ring = Own(AssetItemType::Jewelry, 20, true);
    auto npc = Parents[0].At<NpcComponent>().Npc;
    npc->Parameters->Get(ParameterType::Smarts)->Set(90);
    npc->Skills->Get(SkillType::Applied)->Set(10);
    for (const Case& test : cases) {
        // A new world for each case, so that the count of 1 cannot come from an earlier one.
        ecs::World requests;
        npc->FamilyRelationship = test.Family;
        npc->SetPersonalRelationship(test.Bond);
        npc->Parameters->Get(ParameterType::Relationship)->Set(test.Relationship);
        SetAge(*npc, test.Age);
        // With these skills 0.42 is still seen through and 0.43 is not, which pins the chance
        // between the two.
        DrawsAre(0.42f);
        AssetGifts::ProcessGift(requests, Me, ring, npc);
        EXPECT_EQ(requests.CountOf(test.Request), 1u) << &test - cases;
        EXPECT_EQ(ring->OwnerId, Me->Id);
    }
    DrawsAre(0.43f);
    // Has to come last, as the cases above need the ring to be still the giver's.
    AssetGifts::ProcessGift(World, Me, ring, npc);
    EXPECT_EQ(ring->OwnerId, npc->Id) << "this time it passed";
}

} // namespace
