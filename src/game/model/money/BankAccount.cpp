/*
 * Changes the balance and then announces it; a refused spending or a negative increase leaves the
 * value alone and sends no event.
 */
#include "game/model/money/BankAccount.h"

#include "engine/Log.h"

#include "game/core/text/StringUtils.h"

bool BankAccount::SpendAvailableMoney(float value, bool ignoreMinimalValue) {
    if (!ignoreMinimalValue && !Affords(value)) return false;
    _value -= value;
    EventSystem::Send(BankAccount_ValueChanged{});
    return true;
}

void BankAccount::Inc(float value) {
    if (value < 0) {
        engine::LogWarning(
            StringUtils::Format("Money transaction canceled, increasing value ({0}) is less than zero!", {value}));
        return;
    }
    _value += value;
    // `shared_from_this` requires that a `shared_ptr` owns the account.
    EventSystem::Send(BankAccount_ValueChanged{value, shared_from_this()});
}
