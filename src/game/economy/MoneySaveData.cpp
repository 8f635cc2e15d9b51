#include "game/economy/MoneySaveData.h"

#include "game/core/CommonUtils.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

namespace {

using namespace Components;

class SetSaveDataWallet : public SaveSetter<Save::WalletsSaveData> {
    ecs::Filter<ecs::Inc<Wallet, PersonComponent>> _wallets{this};

    void Fill(Save::WalletsSaveData& record) override {
        for (ecs::Entity entity : _wallets) {
            const auto& person = entity.At<PersonComponent>().Person;
            const auto& money = entity.At<Wallet>().Money;
            if (person && money)
                record.Wallets.push_back({person->Id, {money->Value(), money->MinValue, money->MinValueSet}});
            else
                CommonUtils::SendHandledError((person ? "Core.BankAccount" : "Person") +
                                              std::string(" is null on Components.Wallet save"));
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataWallet);

} // namespace
