#pragma once

#include "game/model/assets/Belongings.h"

/// What others buy for the character.
namespace Shopping {

/// All that the dealers in such things have for less than the budget, dealer by dealer.
Belongings::List Below(ecs::World& world, AssetItemType kind, float budget);
/// Of equals the later one; none when all is too dear.
std::shared_ptr<AssetItem> DearestBelow(ecs::World& world, AssetItemType kind, float budget);

} // namespace Shopping
