#pragma once

#include "engine/Reflect.h"

#include <functional>

ENUM(DailyRewardType, ABitOfCash, Jewelry, CheapVehicle, AFatWallet, Vehicle, ExpensiveJewelry, ABagOfMoney, RealEstate,
     LuxuryCar, AnyJobFor1Life = 10)
ENUM(DailyRewardState, CantBeCollected, CanBeCollected, IsCollected)

struct WeeklyEventClass;

namespace Components {

/// One day of the reward calendar; the days are entities in the calendar's order.
struct DailyRewardComponent {
    FIELDS(DailyRewardComponent, Id, State)
    DailyRewardType Id = DailyRewardType::ABitOfCash;
    DailyRewardState State = DailyRewardState::CantBeCollected;
};
/// While it exists, no job asks for anything.
struct DisableJobRequirementsForOneLife {};

/// How far the player has come in each kind of weekly event. There is one in the world of a life.
struct WeeklyEventComponent {
    FIELDS(WeeklyEventComponent, WeeklyEvents)
    std::vector<std::shared_ptr<WeeklyEventClass>> WeeklyEvents;
};

} // namespace Components

/// Positions know no world: the calendar tells them here whether its gift holds.
struct JobRequirementsWaiver {
    std::function<bool()> Holds;
};
