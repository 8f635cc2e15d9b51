/*
 * Prices a place in a school and keeps its yearly bill. The payment id stored in the place ties
 * the two ends together: Begin writes it when it posts the payment, and End uses it to cancel that
 * same payment.
 */
#include "game/career/school/Fees.h"

#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/economy/Payments.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

float Fees::Total(const EducationService& place) {
    return place.CostPerMonth * static_cast<float>(place.DurationMonths());
}

std::vector<InfoPriceSettings> Fees::PriceLines(const EducationService& place) {
    return {{.Title = CommonText("education_enrollment_content_price_year"),
             .Value = MathUtils::ToMoneyString(place.CostPerYear())},
            {.Title = CommonText("education_enrollment_content_price_all"),
             .Value = MathUtils::ToMoneyString(Total(place))}};
}

// The first year is spent before anything is written, so a refusal leaves neither a payment nor an
// id behind.
bool Fees::Begin(ecs::World& world, ecs::Entity payer, EducationService& place, int yearsOfDebt) {
    if (!payer.At<Wallet>().Money->SpendAvailableMoney(place.CostPerYear())) return false;
    // A free place succeeds without a payment and without a new id.
    if (place.CostPerYear() <= 0) return true;
    place.EducationPaymentId = BaseObject::NewId();
    world.Post(CreatePaymentRequest{.PaymentId = place.EducationPaymentId,
                                    .OwnerId = place.Id,
                                    .TargetId = payer.At<PersonComponent>().Person->Id,
                                    .Value = place.CostPerYear(),
                                    .YearsOfDebtPayment = yearsOfDebt});
    return true;
}

void Fees::End(ecs::World& world, MainOccupation* occupation) {
    // A null or different occupation fails the cast. Emptying the id while posting makes a second
    // call do nothing.
    if (auto* place = dynamic_cast<EducationService*>(occupation); place && !place->EducationPaymentId.empty())
        world.Post(CancelPaymentRequest{std::exchange(place->EducationPaymentId, {})});
}
