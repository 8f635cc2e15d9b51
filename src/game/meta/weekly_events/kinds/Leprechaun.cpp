/*
 * Adds up money received and lottery wins, and remembers whether a car and a history house were
 * bought. Apply gathers these over the steps, and Goals sets them against the configured amounts.
 */
#include "game/meta/weekly_events/kinds/Leprechaun.h"

#include "game/meta/WeeklyEventSteps.h"

using namespace Components;

void WeeklyEventLeprechaun::Apply(ecs::Entity step) {
    if (const auto* got = Take<GetMoneyEvent>(step)) Money += got->Money;
    if (Take<BuyingCarEvent>(step)) HasCar = true;
    if (Take<BuyingHistoryHouseEvent>(step)) HasHistoryHouse = true;
    if (Take<LotteryWinEvent>(step)) ++Lottery;
}

void WeeklyEventLeprechaun::ClearCounters() {
    Money = 0;
    Lottery = 0;
    HasCar = HasHistoryHouse = false;
}

std::vector<WeeklyEventSettings::Goal> LeprechaunEventSettings::Goals(WeeklyEventLeprechaun& so, ecs::Entity) const {
    // The configured amount becomes a float to match the sum; above 16777216 a float no longer
    // holds each whole number, so very large amounts compare with rounding.
    return {{"money", so.Money >= static_cast<float>(_money)},
            {"lottery", so.Lottery >= _lotteryWinCount},
            {"car", so.HasCar},
            {"house", so.HasHistoryHouse}};
}

REGISTER_TYPE(WeeklyEventLeprechaun);
REGISTER_TYPE(LeprechaunEventSettings);
