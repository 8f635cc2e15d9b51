#include "game/social/Marriage.h"

#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace {

template<class Fits> ecs::Entity FirstOfTheLiving(Fits fits) {
    for (ecs::Entity entity :
         ecs::Query<ecs::Inc<NpcComponent>, ecs::Exc<IsDeathEvent>>(*Vitora::Model::Instance().World()))
        if (fits(*entity.At<NpcComponent>().Npc)) return entity;
    return {};
}

bool IsTiedTo(PersonalRelationshipType tie) {
    return FirstOfTheLiving([tie](const Npc& npc) { return npc.PersonalRelationship() == tie; }).Alive();
}

} // namespace

bool IsMarried() { return HasSpouse() || IsTiedTo(PersonalRelationshipType::Engaged); }
bool HasSpouse() { return IsTiedTo(PersonalRelationshipType::Partner); }

ecs::Entity RelationshipUtils::HasRelationship() {
    return FirstOfTheLiving([](const Npc& npc) { return npc.IsClosePartner() && Adults(npc); });
}
