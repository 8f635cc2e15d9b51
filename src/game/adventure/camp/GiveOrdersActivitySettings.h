#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/core/Range.h"

#include <vector>

namespace Adventure {

/// One way an order can end. Only the first of its effects counts: item, supplies, trust, mood, exploration.
struct OrderEndVariant {
    FIELDS(OrderEndVariant, Chance, Tier1Item, CampMorale, Supplies, Trust, IslandExpore, NpcProfessionType)
    FloatRange Chance;
    bool Tier1Item = false;
    float CampMorale = 0, Supplies = 0, Trust = 0, IslandExpore = 0;
    Adventure::NpcProfessionType NpcProfessionType{};
};
struct Orders {
    FIELDS(Orders, EndVariants)
    std::vector<OrderEndVariant> EndVariants;
};
struct SpecialistOrders {
    FIELDS(SpecialistOrders, NpcProfession, Sprite, OrderEndVariants)
    NpcProfessionType NpcProfession{};
    ui::Sprite Sprite; ///< the sign of the trade
    std::vector<Orders> OrderEndVariants;
};

struct GiveOrdersActivitySettings : IslandSettings<GiveOrdersActivitySettings> {
    FIELDS(GiveOrdersActivitySettings, _text, _specialistOrders)
    TextResource _text{"adventure/camp/GiveOrdersActivity"};
    std::vector<SpecialistOrders> _specialistOrders;

    /// No orders and no sign for a trade that the content lacks.
    const SpecialistOrders& OrdersOf(NpcProfessionType profession) const;
    void Check(ContentFaults& faults) const;
};

} // namespace Adventure
