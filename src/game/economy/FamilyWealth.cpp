/*
 * Adds up the balances and belongings of the parents among the world's NPCs and puts the sum on
 * the wealth scale of WealthSettings. Description takes that scaled figure, not the raw money, to
 * find the level and picks a text for it.
 */
#include "game/economy/FamilyWealth.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/assets/Belongings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/money/WealthSettings.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

float FamilyWealth::Of(ecs::World& world) {
    float money = 0;
    // Debt counts against things: a balance of -200 with belongings worth 500 adds 300.
    for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent, Wallet>>(world))
        if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.IsParent())
            money += entity.At<Wallet>().Money->Value() + Belongings::WorthOf(world, npc.Id);
    return SettingsProvider::Get<WealthSettings>().Wealth(money);
}

std::string FamilyWealth::Description(ecs::World& world) {
    int level = SettingsProvider::Get<WealthSettings>().GetWealthLevel(Of(world));
    return LocalizationProvider::GetRandom(level == 0   ? "born_poor_family"
                                           : level == 1 ? "born_midclass_family"
                                                        : "born_rich_family");
}
