/*
 * Checks how a BankAccount guards its floor and announces its changes, how two parents share a
 * price, and how wealth is sorted into levels. The first test works on bare accounts. The second
 * builds a small world of parents with wallets and lets SpendMoneyUtils decide who pays. The third
 * reads the settings and then a hand-made set of bands.
 */
#include "engine/Log.h"
#include "game/core/LocalizationProvider.h"
#include "game/economy/SpendMoneyUtils.h"
#include "game/model/money/WealthSettings.h"

#include <gtest/gtest.h>

namespace {

using namespace Components;

std::shared_ptr<BankAccount> Account(float value) { return std::make_shared<BankAccount>(value); }

TEST(BankAccount, KeepsItsFloorUnlessForced) {
    engine::Runtime fresh;
    BankAccount purse(100, 0);
    EXPECT_FALSE(purse.SpendAvailableMoney(100.5f));
    EXPECT_TRUE(purse.SpendAvailableMoney(100));
    EXPECT_TRUE(purse.SpendAvailableMoney(50, true));
    EXPECT_EQ(purse.Value(), -50);

    struct Ear : EventListener {
        std::vector<BankAccount_ValueChanged> Heard;
    } ear;
    // Subscribed only after the purse is done, so the two messages counted below come from the
    // npc's account alone.
    EventSystem::Subscribe<BankAccount_ValueChanged>(&ear, [&](auto message) { ear.Heard.push_back(message); });
    auto npc = Account(10);
    EXPECT_TRUE(npc->SpendAvailableMoney(30)) << "NPCs have no floor";
    npc->Inc(5);
    engine::Single<engine::Log>().ToConsole = false;
    // Inc refuses a negative amount: the value stays at -15 and no third message is sent.
    npc->Inc(-5);
    EXPECT_EQ(npc->Value(), -15);
    ASSERT_EQ(ear.Heard.size(), 2u);
    EXPECT_FALSE(ear.Heard[0].BankAccount);
    EXPECT_TRUE(ear.Heard[1].BankAccount == npc && ear.Heard[1].Value == 5);
}

TEST(BankAccount, ParentsPayTogether) {
    engine::Runtime fresh;
    struct Case {
        std::vector<float> Money;
        float Price;
        std::string Answer;
        std::vector<float> Left;
    };
    // The richer parent pays first: for 600, the mother gives her 500 and the father the other
    // 100, leaving 200 and 0. At 400 she pays alone, and 801 is one more than both have, so nobody
    // is charged.
    for (const Case& c : std::vector<Case>{{{300, 500}, 600, "parent_allowed", {200, 0}},
                                           {{300, 500}, 400, "mother_allowed", {300, 100}},
                                           {{300, 500}, 801, "parent_refuse", {300, 500}},
                                           {{100}, 150, "father_refuse", {100}},
                                           {{}, 1, "", {}}}) {
        ecs::World world;
        std::vector<std::shared_ptr<BankAccount>> accounts;
        for (float money : c.Money) {
            auto npc = std::make_shared<Npc>("parent", WorldDate(), nullptr, nullptr, 0);
            npc->FamilyRelationship = FamilyRelationshipType::Parent;
            // Read before the push below, so the first parent is the father and the second the
            // mother.
            npc->Gender = accounts.empty() ? Genders::Male : Genders::Female;
            accounts.push_back(Account(money));
            ecs::Entity entity = world.Post(PersonComponent{"", npc});
            entity.Put(Wallet{accounts.back()});
        }
        std::string said;
        EXPECT_EQ(SpendMoneyUtils::TrySpendParentMoney(SpendMoneyUtils::PersonWallets(world), c.Price, said),
                  c.Answer.ends_with("allowed"));
        const auto& expected = LocalizationProvider::GetAll(c.Answer);
        EXPECT_TRUE(std::find(expected.begin(), expected.end(), said) != expected.end()) << said;
        for (std::size_t i = 0; i < accounts.size(); ++i) EXPECT_EQ(accounts[i]->Value(), c.Left[i]);
    }
}

TEST(Wealth, HasNoGapBetweenItsBands) {
    engine::Runtime fresh;
    const auto& settings = SettingsProvider::Get<WealthSettings>();
    EXPECT_EQ(settings.Wealth(-500), 0);
    EXPECT_EQ(settings.Wealth(105000), 12.5f);
    EXPECT_EQ(settings.GetWealthLevel(settings.Wealth(210000.5f)), 1);
    EXPECT_EQ(settings.GetWealthLevel(100), 3);
    WealthSettings apart;
    // Between 25 and 26 lies a gap: 25.4 still counts to the lower band, while 70 and -1 fall to
    // the nearest end.
    apart.WealthLevels = {{0, 25}, {26, 50}};
    EXPECT_EQ(apart.GetWealthLevel(25.4f), 0);
    EXPECT_EQ(apart.GetWealthLevel(26), 1);
    EXPECT_EQ(apart.GetWealthLevel(70), 1);
    EXPECT_EQ(apart.GetWealthLevel(-1), 0);
}

} // namespace
