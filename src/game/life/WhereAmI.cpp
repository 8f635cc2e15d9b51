/*
 * Tells where the player is by the first test that holds, so the order matters: an island block
 * wins over a dying or imprisoned character, and dying wins over prison.
 */
#include "game/life/WhereAmI.h"

#include "game/health/DeathSystem.h"
#include "game/ui/facade/Model.h"

using namespace Components;

Place WhereAmI() {
    const auto& model = Vitora::Model::Instance();
    for (ecs::Entity block : model.GetEntities<BlockComponent>())
        if (block.At<BlockComponent>().Block->Type == NavigationBlockType::AdventureMain) return Place::Island;
    ecs::Entity me = model.GetFirst<CharacterComponent>();
    if (!me) return Place::Nowhere;
    if (Death::IsDying(me)) return Place::LastPage;
    return me.At<CharacterComponent>().Character->IsPrisoner() ? Place::Prison : Place::Free;
}
