/*
 * Turns the items a profile shows into their stored form and back, and picks the picture for a sum
 * of money. Only title, icon id, preset id and colours are stored; the drawings are rebuilt on
 * reading from the asset presets, the positions or the sprite library, in that order.
 */
#include "game/dating/model/ItemData.h"

#include "game/dating/model/Libraries.h"
#include "game/dating/model/Numbers.h"
#include "game/economy/assets/AssetsSettings.h"
#include "game/model/occupation/PositionConfiguration.h"

namespace DatingSim {
namespace {

// A text that is wholly a number is a place in the list: "12" gives the thirteenth position, and a
// negative or too large one gives null without a search by id. Other text goes to Find.
std::shared_ptr<const PositionConfiguration> PositionOf(const std::string& presetId) {
    const auto& positions = SettingsProvider::Get<PositionsSettings>();
    if (auto place = ToNumber<std::int64_t>(presetId))
        return *place >= 0 && *place < std::ssize(positions.Configurations)
                   ? positions.Configurations[static_cast<std::size_t>(*place)]
                   : nullptr;
    return presetId.empty() ? nullptr : positions.Find(presetId);
}

float Share(float channel) { return std::clamp(channel, 0.f, 1.f); }

} // namespace

bool ItemData::IsThing() const { return !PresetId.empty() && AssetsSettings::FindPreset(PresetId); }

ItemDataSave ToSave(const ItemData& item) {
    // An icon that the sprite library does not hold is stored as None, so the icon of a thing or a
    // job has to come back through PresetId.
    ItemDataSave save{item.Title, SpritesLibrary::Get().GetSpriteId(item.Icon), item.PresetId};
    for (const appearance::Color& color : item.AssetColors)
        save.AssetColors.push_back({color.R, color.G, color.B, color.A});
    return save;
}

ItemData ToItemData(const ItemDataSave& save) {
    ItemData item{.Title = save.Title, .PresetId = save.PresetId};
    const AssetPreset* preset = save.PresetId.empty() ? nullptr : AssetsSettings::FindPreset(save.PresetId);
    if (preset && !preset->Layers.empty()) {
        for (const ui::Sprite& layer : preset->Layers) item.Sprites[layer] = "#FFFFFF";
        item.Icon = preset->Layers.front();
    } else if (auto position = PositionOf(save.PresetId)) {
        item.Icon = position->IconSetting;
    } else {
        item.Icon = SpritesLibrary::Get().GetSprite(save.Icon);
    }
    // Colours go to the layers in the order in which Sprites is walked. Spare colours stay in
    // AssetColors but tint nothing, and layers without one stay white.
    auto layer = item.Sprites.begin();
    for (const ColorSave& saved : save.AssetColors) {
        item.AssetColors.push_back({Share(saved.r), Share(saved.g), Share(saved.b), Share(saved.a)});
        if (layer != item.Sprites.end()) (layer++)->second = item.AssetColors.back().ToText();
    }
    // Comes after the colours, so that a job's icon or an emoji stays white. A thing already has
    // its icon among its layers.
    if (!item.Icon.empty() && !item.Sprites.Has(item.Icon)) item.Sprites[item.Icon] = "#FFFFFF";
    return item;
}

// Upper bounds are inclusive: 1000 gets the first picture, 1001 the second. Debts get the first
// too, and whatever exceeds 100000 the last.
SpriteId GetIconForBalance(std::int32_t balance) {
    return balance <= 1'000     ? SpriteId::BalanceUpTo1000
           : balance <= 10'000  ? SpriteId::BalanceUpTo10000
           : balance <= 100'000 ? SpriteId::BalanceUpTo100000
                                : SpriteId::BalanceUpToMillion;
}

} // namespace DatingSim
