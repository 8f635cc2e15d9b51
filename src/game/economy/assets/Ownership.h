#pragma once

#include "game/model/WorldDateModule.h"
#include "game/model/assets/Belongings.h"

namespace Ownership {

/// The one way in which a thing changes hands, whoever sells, gives, takes or awards it. The upkeep of who had it
/// ends, and one that was just made comes into the world. Without a person it belongs to nobody and soon goes.
/// False, and nothing happens, when that person may not own it.
bool HandOver(ecs::World& world, const std::shared_ptr<AssetItem>& asset, const Person* to,
              WorldDate since = WorldDateModule::CurrentDate());

inline void Release(ecs::World& world, const std::shared_ptr<AssetItem>& asset) { HandOver(world, asset, nullptr, {}); }

/// What is really charged each year for a thing that has an owner. Presents cost nothing.
float UpkeepOf(ecs::World& world, const AssetItem& asset);
/// And for all things of this owner.
float UpkeepOf(ecs::World& world, const std::string& ownerId);

} // namespace Ownership
