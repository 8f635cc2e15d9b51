#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/rules/Bonuses.h"
#include "game/core/ContentCheck.h"
#include "game/model/parameters/Parameters.h"

#include <vector>

namespace Adventure {

struct ItemIcon {
    FIELDS(ItemIcon, Type, Sprite)
    ItemType Type{};
    ui::Sprite Sprite;
};

struct ItemBonus {
    FIELDS(ItemBonus, Item, ParameterType, Value)
    ItemType Item{};
    CharacterParameterType ParameterType{};
    float Value = 0;
};

struct ItemsSettings : IslandSettings<ItemsSettings> {
    FIELDS(ItemsSettings, ItemsIcons, Bonuses, PassiveBonuses, Text)
    std::vector<ItemIcon> ItemsIcons;
    /// What using an item gives, and by how much holding one raises a maximum.
    std::vector<ItemBonus> Bonuses, PassiveBonuses;
    TextResource Text{"adventure/items/Items"};

    /// It is used up, and there can be many of it. Of all others one is held at most.
    static bool IsItemConsumable(ItemType type);
    ui::Sprite IconOf(ItemType type) const;
    /// None without one.
    const ItemBonus* BonusOf(ItemType type) const;
    const ItemBonus* PassiveBonusOf(ItemType type) const;

    std::string ItemTitle(ItemType type) const { return Text(reflect::NameOf(type) + "/title"); }
    std::string ItemDescription(ItemType type) const { return Text(reflect::NameOf(type) + "/description"); }
    std::string ItemUseResult(ItemType type) const { return Text(reflect::NameOf(type) + "/use"); }
    /// With a place for the item's title.
    std::string ItemOperation(EncounterBonusOperationType operation) const {
        return Text("item_bonus/" + reflect::NameOf(operation));
    }

    void Check(ContentFaults& faults) const;
};

/// Whether another one would be kept: not if it is held, or on its way.
bool CanBeHad(ItemType type);

} // namespace Adventure
