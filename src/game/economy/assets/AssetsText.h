#pragma once

#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/model/assets/AssetTypes.h"

class AssetItem;
class JewelryAsset;

/// The words about things, from `economy/Assets`.
namespace AssetsText {

using Arguments = std::vector<StringUtils::Argument>;

std::string Get(std::string_view key, const Arguments& arguments = {});
/// In the words that the key has for this kind of thing ("repair/title/car"), else in those for all kinds.
std::string About(const AssetItem& asset, std::string_view key, const Arguments& arguments = {});

/// "Cars"
std::string AssetType(const AssetItem& asset);
/// "Car dealers"; empty for what is no dealer with a door.
std::string AssetDealer(NavigationElementType elementType);
/// The title as it stands in a sentence about a gift or a sale.
std::string ItemText(const AssetItem& asset);
/// "a rose gold ruby ring": article and order are those of the language.
std::string JewelryString(const JewelryAsset& jewel);

std::string CarClass(CarAssetType type);
std::string MotorcycleClass(MotorcycleAssetType type);
std::string RealEstateType(RealEstateAssetType type);
std::string JewelryType(JewelryAssetType type);
std::string JewelryMetal(JewelryAssetMetal metal);
std::string JewelryGem(JewelryAssetGem gem);
std::string BusinessName(BusinessType type);

} // namespace AssetsText
