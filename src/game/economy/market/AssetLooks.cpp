/*
 * Turns a thing into the drawings that show it: tinted layers for its own picture, and the ground
 * it stands before. Both start from the thing's PresetGuid, which finds the preset for the layers
 * and the dealers for the ground. A picture begins with its preset's layers all white, and colours
 * are then laid on by position, so which drawing is coloured depends on its place in the
 * container.
 */
#include "game/economy/market/AssetLooks.h"

#include "game/economy/assets/AssetsSettings.h"
#include "game/ui/facade/Application.h"

namespace AssetLooks {
namespace {

constexpr std::ptrdiff_t BodyLayer = 1, MetalLayer = 0, GemLayer = 2;

// A place past the end is passed over. With two layers, GemLayer (2) does nothing and MetalLayer
// (0) is still tinted.
void Tint(IconLayers& layers, std::ptrdiff_t place, const appearance::Color& color) {
    if (place < layers.end() - layers.begin()) layers.begin()[place].second = color.ToText();
}

void TintJewel(IconLayers& layers, const JewelryAsset& jewel) {
    const auto& settings = SettingsProvider::Get<JewelrySettings>();
    if (const MetalSettings* metal = settings.Find(jewel.Metal)) Tint(layers, MetalLayer, metal->Color);
    if (const GemSettings* gem = settings.Find(jewel.Gem)) Tint(layers, GemLayer, gem->Color);
}

} // namespace

IconLayers GetIconLayers(const AssetItem& asset, bool isFakeJewerly) {
    const AssetPreset* preset = AssetsSettings::FindPreset(asset.PresetGuid);
    if (!preset) return {{"parcel/shadow", "#FFFFFF"}, {"parcel/body", "#E3BE8A"}, {"parcel/details", "#FFFFFF"}};
    IconLayers layers;
    for (const ui::Sprite& drawing : preset->Layers) layers[drawing] = "#FFFFFF";
    if (const auto* lasting = asset.As<LastingAsset>()) Tint(layers, BodyLayer, lasting->Color);
    const auto* jewel = asset.As<JewelryAsset>();
    if (jewel && (isFakeJewerly || Vitora::Application::Part() == PartVT::VT1)) TintJewel(layers, *jewel);
    return layers;
}

std::vector<ui::Sprite> GetBackgroundLayers(const AssetItem& asset) {
    std::vector<ui::Sprite> layers;
    for (const Dealer* dealer : AssetsSettings::Dealers()) {
        if (!dealer->PresetByGuid(asset.PresetGuid)) continue;
        layers.push_back(dealer->Background);
        if (const auto* jeweler = dynamic_cast<const Jeweler*>(dealer))
            layers.insert(layers.end(), jeweler->BackgroundLayers.begin(), jeweler->BackgroundLayers.end());
        // A match with a business dealer ends the search; other matching dealers each add their
        // ground in turn.
        if (dealer->Kind() == AssetItemType::Business) break;
    }
    return layers;
}

ui::Sprite GetJewelryBackgroundIcon(const AssetItem& asset) {
    ui::Sprite showcase;
    // Each match overwrites the one before, so the last jeweler who has the preset decides.
    for (const Jeweler& jeweler : SettingsProvider::Get<JewelrySettings>().Jewelers)
        if (!jeweler.BackgroundLayers.empty() && jeweler.PresetByGuid(asset.PresetGuid))
            showcase = jeweler.BackgroundLayers.back();
    return showcase;
}

} // namespace AssetLooks
