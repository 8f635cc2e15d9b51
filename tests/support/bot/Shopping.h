#pragma once

#include "game/model/assets/AssetItem.h"
#include "support/bot/Player.h"

namespace bot {

/// Walks to the entry by way of this thing and of its dealer, and agrees to what is asked.
void VisitWith(Player& player, Entry entry, const std::shared_ptr<AssetItem>& thing);
/// `None` stands for any kind that has a shop.
void BuyDearest(Player& player, AssetItemType wanted = AssetItemType::None);

} // namespace bot
