#pragma once

#include "engine/ecs/World.h"
#include "game/model/MetaComponents.h"
#include "game/model/assets/AssetTypes.h"

/// What is in a parcel of the calendar: money, a thing from a dealer, or open doors.
struct DailyGift {
    std::int32_t Money = 0;
    AssetItemType Thing = AssetItemType::None;
    AssetItemPriceTier Tier = AssetItemPriceTier::Cheap;
    bool AnyJob = false;

    /// Empty for a number that is no type.
    static DailyGift Of(DailyRewardType id);
    bool IsOffered() const;
    /// False when it could not be given.
    bool GiveTo(ecs::Entity character) const;
};
