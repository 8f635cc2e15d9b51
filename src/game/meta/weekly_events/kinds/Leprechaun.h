/*
 * Declares the running state of the event and the settings that judge it; the state changes
 * through Apply and ClearCounters, while Goals reads it against the configured amounts.
 */
#pragma once

#include "game/meta/weekly_events/WeeklyEventSettings.h"

struct WeeklyEventLeprechaun : WeeklyEventClass {
    FIELDS_OF(WeeklyEventLeprechaun, WeeklyEventClass, Money, Lottery, HasCar, HasHistoryHouse)
    float Money = 0;
    std::int32_t Lottery = 0;
    bool HasCar = false, HasHistoryHouse = false;

    void Apply(ecs::Entity step) override;
    void ClearCounters() override;
};

/// Riches without work.
struct LeprechaunEventSettings : WeeklyEventKind<LeprechaunEventSettings, WeeklyEventLeprechaun> {
    FIELDS_OF(LeprechaunEventSettings, WeeklyEventSettings, _money, _lotteryWinCount, _carCost)
    std::int32_t _money = 0, _lotteryWinCount = 0;
    // Goals does not look at this price: a BuyingCarEvent sets HasCar whatever the car cost.
    std::int32_t _carCost = 0; ///< from which a car counts; the dealer asks

    std::vector<Goal> Goals(WeeklyEventLeprechaun& so, ecs::Entity me) const;
};
