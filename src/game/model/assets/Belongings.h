#pragma once

#include "engine/ecs/World.h"
#include "game/model/assets/AssetItem.h"

/// Who owns what.
namespace Belongings {

using List = std::vector<std::shared_ptr<AssetItem>>;

/// The things of a person or a dealer, in the order in which they came into the world; `None` stands for all kinds.
List Of(ecs::World& world, const std::string& ownerId, AssetItemType kind = AssetItemType::None);
float WorthOf(ecs::World& world, const std::string& ownerId);
/// None when no thing of the world has this id.
ecs::Entity EntityOf(ecs::World& world, const std::string& assetId);
/// None for an entity that is no thing.
std::shared_ptr<AssetItem> On(ecs::Entity entity);

} // namespace Belongings
