#pragma once

#include "game/model/assets/AssetItem.h"
#include "game/model/person/PersonComponents.h"

/// What comes of giving a thing to somebody.
namespace AssetGifts {

/// A fake that is seen through stays with the giver.
void ProcessGift(ecs::World& world, const std::shared_ptr<Character>& giver, const std::shared_ptr<AssetItem>& asset,
                 const std::shared_ptr<Npc>& npc);
/// This person has seen through a jewel: they insult, fight or leave, and the player is told.
void ProcessFakeGift(ecs::World& world, const std::shared_ptr<Character>& giver, const std::shared_ptr<Npc>& npc);

} // namespace AssetGifts
