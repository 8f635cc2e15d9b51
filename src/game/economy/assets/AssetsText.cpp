/*
 * Turns things, kinds and enum values into words from one localization table. Get does the lookup
 * and fills in the arguments, and the other functions build a key for it, either from AssetKind or
 * from the name of an enum value. Those names are thus part of the keys: who renames a value must
 * rename its entries as well.
 */
#include "game/economy/assets/AssetsText.h"

#include "engine/Text.h"
#include "game/core/LocalizationProvider.h"
#include "game/economy/assets/AssetKind.h"
#include "game/model/assets/AssetItem.h"

namespace AssetsText {
namespace {
const LocalizedText WordsOfThings{"economy/Assets"};
} // namespace

std::string Get(std::string_view key, const Arguments& arguments) {
    return StringUtils::Format(LocalizationProvider::GetRandom(WordsOfThings, key), arguments);
}

// Builds the key for the kind first and asks whether the table has it, so a text for one kind can
// be added without touching code.
std::string About(const AssetItem& asset, std::string_view key, const Arguments& arguments) {
    std::string own = std::string(key).append("/").append(AssetKind::Of(asset.Kind).Key);
    return Get(LocalizationProvider::Has(WordsOfThings, own) ? own : key, arguments);
}

std::string AssetType(const AssetItem& asset) {
    return Get(std::string("asset_type/").append(AssetKind::Of(asset.Kind).TypeKey));
}

std::string AssetDealer(NavigationElementType elementType) {
    // Kinds without a DealerKey are passed over even when the element matches, so an empty key is
    // never looked up.
    for (AssetItemType type : reflect::ValuesOf<AssetItemType>())
        if (AssetKind kind = AssetKind::Of(type); kind.DealerElement == elementType && !kind.DealerKey.empty())
            return Get(kind.DealerKey);
    return {};
}

// Earrings keep their bare title, while other jewellery is put into a phrase of its own.
std::string ItemText(const AssetItem& asset) {
    const auto* jewel = asset.As<JewelryAsset>();
    return jewel && jewel->Type != JewelryAssetType::Earrings ? Get("gift_item_string", {asset.Title}) : asset.Title;
}

std::string JewelryString(const JewelryAsset& jewel) {
    // The gem chooses the sentence and the type completes the key, as in
    // "jewelry/with_gem/Earrings". Metal is the first argument and gem the second; the gem is
    // passed for plain pieces too.
    const std::string key = jewel.Gem == JewelryAssetGem::None ? "jewelry/plain/" : "jewelry/with_gem/";
    return Get(key + reflect::NameOf(jewel.Type),
               {text::Lower(JewelryMetal(jewel.Metal)), text::Lower(JewelryGem(jewel.Gem))});
}

std::string CarClass(CarAssetType type) { return Get("parameter/car_class", {reflect::NameOf(type)}); }
// Looks up twice: the word for the class first, then the phrase into which it is set.
std::string MotorcycleClass(MotorcycleAssetType type) {
    return Get("parameter/motorcycle_class", {Get("motorcycle/" + reflect::NameOf(type))});
}
std::string RealEstateType(RealEstateAssetType type) { return Get("real_estate/" + reflect::NameOf(type)); }
std::string JewelryType(JewelryAssetType type) { return Get("jewelry/type/" + reflect::NameOf(type)); }
std::string JewelryMetal(JewelryAssetMetal metal) { return Get("jewelry/metal/" + reflect::NameOf(metal)); }
std::string JewelryGem(JewelryAssetGem gem) { return Get("jewelry/gem/" + reflect::NameOf(gem)); }
std::string BusinessName(BusinessType type) { return Get("business/" + reflect::NameOf(type)); }

} // namespace AssetsText
