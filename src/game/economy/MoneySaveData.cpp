/*
 * Writes the wallets of persons into the save. Money held in deposits is added back to the account
 * it came from, but only in the record; the account itself is not changed, so the running game
 * goes on as before.
 */
#include "game/economy/MoneySaveData.h"

#include "game/core/CommonUtils.h"
#include "game/economy/Deposit.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

namespace {

using namespace Components;

class SetSaveDataWallet : public SaveSetter<Save::WalletsSaveData> {
    ecs::Filter<ecs::Inc<Wallet, PersonComponent>> _wallets{this};
    ecs::Filter<ecs::Inc<Deposit>> _deposits{this};

    // Accounts are matched by identity and all their shares add up: a balance of 200 with shares
    // of 50 and 30 is saved as 280.
    float WithDeposits(const std::shared_ptr<BankAccount>& account) const {
        float value = account->Value();
        for (ecs::Entity entity : _deposits)
            for (const Deposit::Share& share : entity.At<Deposit>().Shares)
                if (share.Account == account) value += share.Amount;
        return value;
    }

    void Fill(Save::WalletsSaveData& record) override {
        for (ecs::Entity entity : _wallets) {
            const auto& person = entity.At<PersonComponent>().Person;
            const auto& money = entity.At<Wallet>().Money;
            // A wallet without a person or an account is reported and skipped, and the others are
            // still saved.
            if (person && money)
                record.Wallets.push_back({person->Id, {WithDeposits(money), money->MinValue, money->MinValueSet}});
            else
                CommonUtils::SendHandledError((person ? "Core.BankAccount" : "Person") +
                                              std::string(" is null on Components.Wallet save"));
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataWallet);

} // namespace
