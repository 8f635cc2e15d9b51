#include "game/social/Marriage.h"

#include "game/model/person/PersonComponents.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"

bool IsMarried() {
    for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities()) {
        auto relationship = entity.At<Components::NpcComponent>().Npc->PersonalRelationship();
        if (relationship == PersonalRelationshipType::Partner) return true;
        if (relationship == PersonalRelationshipType::Engaged && !entity.Has<Components::DeathEvent>()) return true;
    }
    return false;
}
