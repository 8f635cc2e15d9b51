/*
 * Answers whether the character has a partner by searching the NPCs in the world afresh on each
 * call, so no stored answer can go stale.
 */
#include "game/social/Marriage.h"

#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace {

// Returns the first match, or an empty entity if nobody fits. Entities that carry IsDeathEvent are
// skipped.
template<class Fits> ecs::Entity FirstOfTheLiving(Fits fits) {
    for (ecs::Entity entity :
         ecs::Query<ecs::Inc<NpcComponent>, ecs::Exc<IsDeathEvent>>(*Vitora::Model::Instance().World()))
        if (fits(*entity.At<NpcComponent>().Npc)) return entity;
    return {};
}

} // namespace

// Being engaged already counts as married here.
bool IsMarried() {
    return FirstOfTheLiving([](const Npc& npc) {
               return npc.PersonalRelationship() == PersonalRelationshipType::Partner ||
                      npc.PersonalRelationship() == PersonalRelationshipType::Engaged;
           })
        .Alive();
}

// Returns the partner's entity rather than a yes or no, and it may be empty. Close partners for
// whom Adults fails are passed over.
ecs::Entity RelationshipUtils::HasRelationship() {
    return FirstOfTheLiving([](const Npc& npc) { return npc.IsClosePartner() && Adults(npc); });
}
