#pragma once

#include "engine/ecs/World.h"
#include "game/economy/assets/AssetPresets.h"
#include "game/model/assets/Belongings.h"

namespace WorldGenerator {

/// A new thing that belongs to nobody and is not in the world yet: `Ownership::HandOver` does both. None without a
/// preset, and for a jewel that does not come to be worth `minimalCost`.
std::shared_ptr<AssetItem> GenerateAsset(const AssetPreset* preset, float minimalCost = 0, bool isFake = false);
/// None when one of `cars` is of the same class and has the colour that was drawn.
std::shared_ptr<CarAsset> GenerateCarAsset(const CarPreset& preset, const Belongings::List& cars);
/// All dealers with their stock.
void GenerateAssets(ecs::World& world, const std::string& worldId);

} // namespace WorldGenerator
