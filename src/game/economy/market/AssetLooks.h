#pragma once

#include "game/model/assets/AssetItem.h"
#include "game/ui/kit/AssetPicture.h"

/// Which drawings show a thing.
namespace AssetLooks {

/// One whose preset is gone is a plain parcel. The second game tints only the jewels that it is told are fake.
IconLayers GetIconLayers(const AssetItem& asset, bool isFakeJewerly = false);
/// What it stands before in a list: the ground of the dealers who sell its like.
std::vector<ui::Sprite> GetBackgroundLayers(const AssetItem& asset);
/// The showcase of a jewel; empty for all else.
ui::Sprite GetJewelryBackgroundIcon(const AssetItem& asset);

} // namespace AssetLooks
