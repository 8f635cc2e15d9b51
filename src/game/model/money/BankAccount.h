#pragma once

#include "game/core/EventSystem.h"

#include <memory>
#include <string>

/// Somebody's money. It only moves through `Inc` and `SpendAvailableMoney`, and every move is announced.
class BankAccount : public std::enable_shared_from_this<BankAccount> {
public:
    /// Without a floor, as NPCs have it.
    explicit BankAccount(float value) : _value(value) {}
    /// Ordinary spending leaves at least `minValue`.
    BankAccount(float value, float minValue) : MinValue(minValue), MinValueSet(true), _value(value) {}

    const float MinValue = 0;
    const bool MinValueSet = false;
    float Value() const { return _value; }

    bool Affords(float value) const { return !MinValueSet || _value - value >= MinValue; }
    /// False, and nothing happens, when the floor forbids it. Forced charges ignore the floor; that is how debts begin.
    bool SpendAvailableMoney(float value, bool ignoreMinimalValue = false);
    void Inc(float value);

private:
    float _value;
};

/// After every change. Spending names neither account nor amount.
struct BankAccount_ValueChanged {
    float Value = 0; ///< what was added
    std::shared_ptr<::BankAccount> BankAccount;
};

namespace Components {

/// On every person.
struct Wallet {
    std::shared_ptr<BankAccount> Money;
};

} // namespace Components
