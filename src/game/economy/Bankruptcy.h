#pragma once

#include "engine/ecs/World.h"
#include "engine/ui/Controls.h"
#include "game/core/SettingsProvider.h"
#include "game/save/StateHolder.h"

class AssetItem;

struct BankruptcySettings : Settings::Base {
    FIELDS(BankruptcySettings, MoneyLimit, AssetsSellPriceModifier, StressOnWarning, StressOnBankrupt,
           StressBankruptYearly, StressOnDebtsPayed, Icon)
    std::int32_t MoneyLimit = -1000; ///< at or below it the bank writes
    float AssetsSellPriceModifier = 0.5f;
    float StressOnWarning = 5, StressOnBankrupt = 15, StressBankruptYearly = 10, StressOnDebtsPayed = -15;
    ui::Sprite Icon;
};

namespace Components {

/// On a character who is too deep in debt.
struct BankruptcyProcess {
    /// Warned; bankrupt.
    NESTED_ENUM(BankruptcyProcessState, ReadyToStart, Started)
    BankruptcyProcessState State = BankruptcyProcessState::ReadyToStart;
    /// Not saved: after a start the player is told again.
    bool IsWarningPopupShowed = false, IsBankruptcyPopupShowed = false;
};

} // namespace Components

namespace Save {

struct BankruptProcessSave {
    FIELDS(BankruptProcessSave, PersonId, State)
    std::string PersonId;
    Components::BankruptcyProcess::BankruptcyProcessState State{};
};

struct BankruptcySaveData : SaveRecord<BankruptcySaveData> {
    FIELDS(BankruptcySaveData, Saves)
    std::vector<BankruptProcessSave> Saves;
};

} // namespace Save

namespace Bankruptcy {

bool IsStarted(ecs::World& world);
/// What a sale would bring now; less for who is bankrupt.
float SalePrice(ecs::World& world, const AssetItem& asset);

} // namespace Bankruptcy
