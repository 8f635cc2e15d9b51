/*
 * Takes and gives gems and turns payments into items. BuyItem and BuyAirDrop go through Buy, which
 * takes the gems first and then runs the given work, or sends an offer of gems when there are too
 * few. Items are not made here: requests are sent, and ItemsCreationSystem serves them.
 */
#include "game/adventure/items/InGameShop.h"

#include "engine/Reflect.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/core/SettingsProvider.h"
#include "game/ui/ScreenEvents.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

REGISTER_SETTINGS(ShopSettings);

namespace {

// Sorts items into the price classes that ADVGemsSpent reports; the price itself comes from the
// shop row.
GemPurchaseType PurchaseTypeOf(ItemType type) {
    using enum ItemType;
    switch (type) {
    case Knife:
    case FishingRod:
    case Backpack:
    case Boots:
    case Bandanna:
        return GemPurchaseType::ItemT1;
    case RadioSet:
    case BigBackpack:
    case Multitool:
    case TechGuide:
        return GemPurchaseType::ItemT2;
    case AnestheticPills:
    case EnergyBar:
        return GemPurchaseType::ConsumableT1;
    case Magazine:
    case AnestheticSyringe:
    case DryRation:
        return GemPurchaseType::ConsumableT2;
    }
    // A new ItemType ends up here until it is given a class above.
    throw std::invalid_argument("the shop has no item " + reflect::NameOf(type));
}

} // namespace

int ShopSettings::EnduranceGemPrice(int iteration) const {
    // Past the end the last price holds: with 40, 80 and 160, iteration 1 costs 80 and iteration 5
    // costs 160. An empty list makes at throw.
    return _enduranceGemPrice.at(std::min(static_cast<std::size_t>(iteration), _enduranceGemPrice.size() - 1));
}

int InGameShop::GemCount() { return AdventureGlobalState::Instance().GemCount; }

bool InGameShop::TrySpendGems(int count, GemPurchaseType purchaseType) {
    // Having exactly the price is enough. A refusal changes nothing and reports nothing.
    if (IsTooDear(count)) return false;
    AdventureAnalytics::SendEvent(
        AdventureEvents::ADVGemsSpent,
        {{AdventureEventsData::Amount, count}, {AdventureEventsData::SpentOn, reflect::NameOf(purchaseType)}});
    AdventureGlobalState::Instance().GemCount -= count;
    return true;
}

void InGameShop::AddGems(int gems) {
    AdventureGlobalState::Instance().GemCount += gems;
    AdventureAnalytics::SendEvent(AdventureEvents::ADVGemsGained, {{AdventureEventsData::Amount, gems}});
}

bool Buy(int gems, GemPurchaseType type, const std::function<void()>& then) {
    if (!InGameShop::TrySpendGems(gems, type)) {
        // A failed air drop asks for the alert first; other purchases lead straight to the gem
        // page.
        Island().Send(ShowGemOfferRequest{type == GemPurchaseType::AirDrop || type == GemPurchaseType::AirDropMax});
        return false;
    }
    then();
    // Sent after the work, so the screen is asked to redraw once the purchase is under way.
    Island().Send(UpdateCurrentScreen{});
    return true;
}

void BuyItem(const ItemPrice& row) {
    if (!CanBeHad(row.ItemType)) return; // a second press before the list was drawn anew
    // The work runs inside Buy, before it returns, so capturing row by reference holds.
    Buy(row.Price, PurchaseTypeOf(row.ItemType), [&] {
        Island().Send(AdventureGenerateItemRequest{row.ItemType});
        AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandShopPurchase,
                                      {{AdventureEventsData::ItemName, ItemsSettings::Get().ItemTitle(row.ItemType)},
                                       {AdventureEventsData::Price, row.Price}});
    });
}

void BuyAirDrop(int gems, GemPurchaseType type, const std::vector<ItemType>& items) {
    Buy(gems, type, [&] {
        for (ItemType item : items) Island().Send(AdventureGenerateItemRequest{item});
    });
}

} // namespace Adventure
