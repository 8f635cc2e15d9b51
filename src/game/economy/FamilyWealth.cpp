#include "game/economy/FamilyWealth.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/money/BankAccount.h"
#include "game/model/money/WealthSettings.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

float FamilyWealth::Of(ecs::World& world) {
    float money = 0;
    for (ecs::Entity entity : ecs::Query<ecs::Inc<NpcComponent, Wallet>>(world))
        if (entity.At<NpcComponent>().Npc->IsParent()) money += entity.At<Wallet>().Money->Value();
    return SettingsProvider::Get<WealthSettings>().Wealth(money);
}

std::string FamilyWealth::Description(ecs::World& world) {
    int level = SettingsProvider::Get<WealthSettings>().GetWealthLevel(Of(world));
    return LocalizationProvider::GetRandom(level == 0   ? "born_poor_family"
                                           : level == 1 ? "born_midclass_family"
                                                        : "born_rich_family");
}
