/*
 * Gives the stored form of wallets: one record with a list that ties an owner's id to a balance,
 * its minimum and a flag for that minimum.
 */
#pragma once

#include "game/save/StateHolder.h"

/// What people own.
namespace Save {

struct BankAccountSave {
    FIELDS(BankAccountSave, Value, MinValue, MinValueSet)
    float Value = 0, MinValue = 0;
    bool MinValueSet = false;
};
struct WalletSave {
    FIELDS(WalletSave, OwnerId, Money)
    std::string OwnerId;
    BankAccountSave Money;
};
struct WalletsSaveData : SaveRecord<WalletsSaveData> {
    FIELDS(WalletsSaveData, Wallets)
    std::vector<WalletSave> Wallets;
};

} // namespace Save
