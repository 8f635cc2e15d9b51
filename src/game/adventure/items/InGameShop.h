#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/Price.h"

#include <functional>
#include <vector>

namespace Adventure {

ENUM(GemPurchaseType, RestoreEnergy, PremiumChoice, Revive, ReviveNPC, ItemT1, ItemT2, ConsumableT1, ConsumableT2,
     CampUpgrade, BoozeNight, AirDrop, AirDropMax)

struct ItemPrice {
    FIELDS(ItemPrice, ItemType, Price)
    Adventure::ItemType ItemType{};
    std::int32_t Price = 0;
};

struct ShopSettings : IslandSettings<ShopSettings> {
    FIELDS(ShopSettings, GemIcon, GemPopupIcon, AirDropIcon, AirDropMaxIcon, AirDropPrice, AirDropMaxPrice,
           _enduranceGemPrice, PriceList, AdventurersKitItems, SurvivorsKitItems, AirDropItems, AirDropMaxItems, Text)
    ui::Sprite GemIcon, GemPopupIcon, AirDropIcon, AirDropMaxIcon;
    std::int32_t AirDropPrice = 250, AirDropMaxPrice = 350;
    std::vector<std::int32_t> _enduranceGemPrice{40, 80, 160};
    std::vector<ItemPrice> PriceList;
    /// Every run begins with both.
    std::vector<ItemType> AdventurersKitItems, SurvivorsKitItems;
    std::vector<ItemType> AirDropItems, AirDropMaxItems;
    TextResource Text{"adventure/items/Shop"};

    /// By the refills bought today; the last price stays.
    int EnduranceGemPrice(int iteration) const;
};

/// The gems. They are won by getting home, and outlive the run.
namespace InGameShop {
int GemCount();
inline bool IsTooDear(int gems) { return GemCount() < gems; }
bool TrySpendGems(int count, GemPurchaseType purchaseType);
void AddGems(int gems);
} // namespace InGameShop

/// Pays and goes on, or leads to the page of the gems. Tells whether it was paid.
bool Buy(int gems, GemPurchaseType type, const std::function<void()>& then);
void BuyItem(const ItemPrice& row);
void BuyAirDrop(int gems, GemPurchaseType type, const std::vector<ItemType>& items);

} // namespace Adventure
