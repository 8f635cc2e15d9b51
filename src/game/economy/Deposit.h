#pragma once

#include <memory>
#include <vector>

class BankAccount;

namespace Components {

/// Money that was taken for something that has not come yet. Nothing that is under way survives a restart, so a save
/// counts it as still lying in these accounts.
struct Deposit {
    struct Share {
        std::shared_ptr<BankAccount> Account;
        float Amount = 0;
    };
    std::vector<Share> Shares;
};

} // namespace Components
