#pragma once

#include "engine/Reflect.h"

ENUM(DailyRewardType, ABitOfCash, Jewelry, CheapVehicle, AFatWallet, Vehicle, ExpensiveJewelry, ABagOfMoney, RealEstate,
     LuxuryCar, AnyJobFor1Life = 10)
ENUM(DailyRewardState, CantBeCollected, CanBeCollected, IsCollected)

namespace Components {

/// One day of the reward calendar; the days are entities in the calendar's order.
struct DailyRewardComponent {
    FIELDS(DailyRewardComponent, Id, State)
    DailyRewardType Id = DailyRewardType::ABitOfCash;
    DailyRewardState State = DailyRewardState::CantBeCollected;
};
/// While it exists, no job asks for anything.
struct DisableJobRequirementsForOneLife {};

} // namespace Components
