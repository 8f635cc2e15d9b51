/*
 * Charges a price to the character's parents together and picks the sentence they answer with. It
 * gathers the parents and their accounts, compares the price with the sum, and only then takes
 * money, so a refusal leaves every account as it was.
 */
#include "game/economy/SpendMoneyUtils.h"

#include "game/core/LocalizationProvider.h"

#include <algorithm>

using namespace Components;

namespace {

struct Payer {
    std::shared_ptr<Npc> Parent;
    std::shared_ptr<BankAccount> Account;
};

/// "parent_refuse" for both, else "father_refuse" or "mother_refuse".
std::string Answer(const std::vector<Payer>& parents, const std::string& answer) {
    if (parents.empty()) return {};
    std::string who = parents.size() > 1                                ? "parent_"
                      : parents.front().Parent->Gender == Genders::Male ? "father_"
                                                                        : "mother_";
    return LocalizationProvider::GetRandom(who + answer);
}

} // namespace

bool SpendMoneyUtils::TrySpendParentMoney(const PersonWallets& personWalletFilter, float value,
                                          std::string& description) {
    description.clear();
    std::vector<Payer> parents;
    float sum = 0;
    for (ecs::Entity entity : personWalletFilter)
        if (auto npc = std::dynamic_pointer_cast<Npc>(entity.At<PersonComponent>().Person); npc && npc->IsParent()) {
            parents.push_back({npc, entity.At<Wallet>().Money});
            sum += parents.back().Account->Value();
        }
    if (parents.empty()) return false;
    if (value > sum) {
        description = Answer(parents, "refuse");
        return false;
    }
    // The richest comes first, so one parent pays alone where possible. With 300 and 100, a price
    // of 200 falls on the first alone, while 350 takes 300 and then 50.
    std::stable_sort(parents.begin(), parents.end(),
                     [](const Payer& a, const Payer& b) { return a.Account->Value() > b.Account->Value(); });
    std::vector<Payer> payers;
    for (const Payer& parent : parents) {
        if (value <= 0) break;
        float share = std::min(value, parent.Account->Value());
        parent.Account->SpendAvailableMoney(share);
        payers.push_back(parent);
        value -= share;
    }
    // Only those who paid speak here, while a refusal comes from all parents. A price of zero
    // takes nothing and leaves the text empty.
    description = Answer(payers, "allowed");
    return true;
}
