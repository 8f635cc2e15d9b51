#pragma once

#include "game/model/BaseObject.h"
#include "game/save/StateHolder.h"

#include <memory>
#include <string>
#include <vector>

/// What somebody pays somebody else every year, such as a school's fees.
struct Payment {
    std::string Id;
    float Value = 0;
    float TotalValue = -1; ///< still due; without an end when not above zero
    bool IgnoreMoneyCheck = false;
    int YearsOfDebtPayment = 0; ///< how many more times a school may push its student into debt
};

namespace Components {

/// On who receives. The payments live here.
struct PaymentOwner {
    std::vector<std::shared_ptr<Payment>> Payments;
};
/// On who pays.
struct PaymentPayer {
    std::vector<std::string> PaymentsId;
};

/// The ids are those of persons, organisations and things; what is none of them gets an entity of its own.
struct CreatePaymentRequest {
    std::string PaymentId; ///< empty for a new one
    std::string OwnerId, TargetId;
    float Value = 0, TotalValue = -1;
    bool IgnoreMoneyCheck = false;
    int YearsOfDebtPayment = 0;
};
struct CancelPaymentRequest {
    std::string PaymentId;
};

/// On the payer, until the next one of its kind.
struct NotEnoughMoney {
    std::string PaymentId;
};
struct PaymentPaid {
    std::string PaymentId;
};

} // namespace Components

namespace Save {

struct PaymentSave {
    FIELDS(PaymentSave, Id, Value, TotalValue, IgnoreMoneyCheck, YearsOfDebtPayment)
    std::string Id;
    float Value = 0, TotalValue = 0;
    bool IgnoreMoneyCheck = false;
    std::int32_t YearsOfDebtPayment = 0;
};
struct PaymentOwnerSave {
    FIELDS(PaymentOwnerSave, OwnerId, Payments)
    std::string OwnerId;
    std::vector<PaymentSave> Payments;
};
struct PaymentPayerSave {
    FIELDS(PaymentPayerSave, TargetId, PaymentsId)
    std::string TargetId;
    std::vector<std::string> PaymentsId;
};
struct PaymentSaveData : SaveRecord<PaymentSaveData> {
    FIELDS(PaymentSaveData, OwnersSave, TargetsSave)
    std::vector<PaymentOwnerSave> OwnersSave;
    std::vector<PaymentPayerSave> TargetsSave;
};

} // namespace Save
