/*
 * Looks through what dealers of one kind own for things below a budget; nothing is bought or moved
 * here.
 */
#include "game/social/npclife/Shopping.h"

#include "game/economy/assets/AssetDealer.h"
#include "game/model/assets/AssetItem.h"

Belongings::List Shopping::Below(ecs::World& world, AssetItemType kind, float budget) {
    Belongings::List offers;
    for (ecs::Entity entity : ecs::Query<ecs::Inc<Components::AssetDealerComponent>>(world)) {
        const AssetDealer& dealer = *entity.At<Components::AssetDealerComponent>().Dealer;
        if (dealer.Type != kind) continue;
        // The budget itself is excluded: at 18000, a thing valued 18000 is left out.
        for (const auto& thing : Belongings::Of(world, dealer.Id, kind))
            if (thing->EstimatedValue < budget) offers.push_back(thing);
    }
    return offers;
}

std::shared_ptr<AssetItem> Shopping::DearestBelow(ecs::World& world, AssetItemType kind, float budget) {
    // Stays null when there are no offers, so callers must expect that.
    std::shared_ptr<AssetItem> dearest;
    for (const auto& thing : Below(world, kind, budget))
        if (!dearest || thing->EstimatedValue >= dearest->EstimatedValue) dearest = thing;
    return dearest;
}
