/*
 * Looks up what is set for each item and decides whether another can be had. Lookups search the
 * settings lists by type and give an empty sprite or null when there is no row. Check goes through
 * the item types and reports gaps in the content.
 */
#include "game/adventure/items/ItemsSettings.h"

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/core/ContentCheck.h"
#include "game/core/SettingsProvider.h"

#include <algorithm>

namespace Adventure {

REGISTER_SETTINGS(ItemsSettings);
REGISTER_CONTENT_CHECK(ItemsSettings);

namespace {
// The first matching row wins. The pointer leads into the list itself, so it holds only while the
// list is unchanged.
const ItemBonus* RowFor(const std::vector<ItemBonus>& rows, ItemType type) {
    auto row = std::ranges::find(rows, type, &ItemBonus::Item);
    return row == rows.end() ? nullptr : &*row;
}
} // namespace

bool ItemsSettings::IsItemConsumable(ItemType type) {
    using enum ItemType;
    return type == Magazine || type == AnestheticPills || type == EnergyBar || type == AnestheticSyringe ||
           type == DryRation;
}

ui::Sprite ItemsSettings::IconOf(ItemType type) const {
    auto icon = std::ranges::find(ItemsIcons, type, &ItemIcon::Type);
    return icon == ItemsIcons.end() ? ui::Sprite() : icon->Sprite;
}

const ItemBonus* ItemsSettings::BonusOf(ItemType type) const { return RowFor(Bonuses, type); }

const ItemBonus* ItemsSettings::PassiveBonusOf(ItemType type) const { return RowFor(PassiveBonuses, type); }

bool CanBeHad(ItemType type) {
    if (ItemsSettings::IsItemConsumable(type)) return true;
    if (Island().Holds(type)) return false;
    // A bought item is not held until its request is served; without this search a quick second
    // press would pay twice for a Knife.
    for (ecs::Entity request : ecs::Query<ecs::Inc<AdventureGenerateItemRequest>>(*Island().World()))
        if (request.At<AdventureGenerateItemRequest>().ItemType == type) return false;
    return true;
}

void ItemsSettings::Check(ContentFaults& faults) const {
    for (ItemType type : reflect::ValuesOf<ItemType>()) {
        faults.Require(!IconOf(type).empty(), "ItemsIcons", reflect::NameOf(type) + " has no picture");
        // Consumables need a bonus row, since using them is their effect. Other items may lack
        // one.
        faults.Require(!IsItemConsumable(type) || BonusOf(type), "Bonuses",
                       "using " + reflect::NameOf(type) + " does nothing");
    }
}

} // namespace Adventure
