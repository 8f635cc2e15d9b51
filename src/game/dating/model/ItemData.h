#pragma once

#include "engine/Reflect.h"
#include "game/model/looks/FacePicture.h"
#include "game/ui/kit/AssetPicture.h"

namespace DatingSim {

/// The pictures of items that are neither a thing nor a job.
ENUM(SpriteId, None, NoHome, NoJob, BalanceUpTo1000, BalanceUpTo10000, BalanceUpTo100000, BalanceUpToMillion, NoCar)

/// What a profile shows of a life: the car, the home, the job, the money.
struct ItemData {
    std::string Title;
    ui::Sprite Icon;
    IconLayers Sprites;
    /// The guid of a thing's preset, or the place of a job among all positions.
    std::string PresetId;
    std::vector<appearance::Color> AssetColors;

    static ItemData Plain(std::string title, const ui::Sprite& icon) {
        return {std::move(title), icon, {{icon, "#FFFFFF"}}};
    }
    bool IsNull() const { return PresetId.empty() && Icon.empty(); }
    /// Its `Sprites` are the drawings of a thing; else `Icon` is an emoji.
    bool IsThing() const;
};

struct ColorSave {
    FIELDS(ColorSave, r, g, b, a)
    float r = 0, g = 0, b = 0, a = 0;
};

struct ItemDataSave {
    FIELDS(ItemDataSave, Title, Icon, PresetId, AssetColors)
    std::string Title;
    SpriteId Icon = SpriteId::None;
    std::string PresetId;
    std::vector<ColorSave> AssetColors;
};

ItemDataSave ToSave(const ItemData& item);
ItemData ToItemData(const ItemDataSave& save);
SpriteId GetIconForBalance(std::int32_t balance);

} // namespace DatingSim
