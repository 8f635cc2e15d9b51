#pragma once

#include "engine/ecs/System.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"

namespace SpendMoneyUtils {

using PersonWallets = ecs::Query<ecs::Inc<Components::PersonComponent, Components::Wallet>>;

/// The character's parents pay together, the richer one first. `description` receives what they say to it; it is empty
/// when nobody is there to answer.
bool TrySpendParentMoney(const PersonWallets& personWalletFilter, float value, std::string& description);

} // namespace SpendMoneyUtils
