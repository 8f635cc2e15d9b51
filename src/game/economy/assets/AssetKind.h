#pragma once

#include "engine/ui/Controls.h"
#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"
#include "game/model/assets/AssetTypes.h"

#include <optional>

/// All in which the kinds of things differ, as the settings have it now.
struct AssetKind {
    /// The ends of its keys.
    std::string_view Key, TypeKey, DealerKey, SellKey;
    NavigationElementType DealerElement = NavigationElementType::ComingSoonDealer;
    /// From when its dealers let one in; none for those without a door.
    std::optional<int> OwningAge{};
    float GiftBonus = 0;
    float FastSellStress = 0;
    ui::Sprite RepairIcon{};
    /// What can be done with it besides a gift, a sale and a repair.
    std::vector<NavigationElementType> Actions{};
    /// What the first drive or party of a year gives.
    float Joy = 0;
    FloatRange DonationRelief{}, DonationJoy{};

    static AssetKind Of(AssetItemType type);
};
