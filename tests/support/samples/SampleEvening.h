#pragma once

#include "game/economy/assets/Ownership.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/person/Character.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/HeadlessGame.h"

/// What an evening out needs, for tests and pictures. The character must be an adult.
namespace SampleEvening {

/// Somebody of 30 who is very fond of me.
inline ecs::Entity Acquaintance(HeadlessGame& game, PersonalRelationshipType tie) {
    auto& model = Vitora::Model::Instance();
    const std::string world =
        model.GetFirst<Components::CharacterComponent>().At<Components::CharacterComponent>().WorldId;
    model.Send(Components::GenerateNpcForLGBTDateRequest{world, {30, 30}, Genders::Female, Sexuality::Bisexual});
    game.Pass(0.2);
    ecs::Entity entity = model.GetFirst<Components::LGTBNpcComponent>();
    entity.Remove<Components::LGTBNpcComponent>();
    Npc& npc = *entity.At<Components::NpcComponent>().Npc;
    Feelings::Relationship(npc).Set(100);
    Feelings::Sympathy(npc).Set(100);
    npc.SetPersonalRelationship(tie);
    return entity;
}

/// From a dealer, as new, and with a licence.
inline std::shared_ptr<AssetItem> Car() {
    auto& model = Vitora::Model::Instance();
    model.GetCharacter()->HaveDrivingLicense = true;
    for (ecs::Entity entity : model.GetAssetsEntities())
        if (auto thing = Belongings::On(entity); thing->As<CarAsset>()) {
            Ownership::HandOver(*model.World(), thing, model.GetCharacter().get());
            thing->Condition().Set(100);
            return thing;
        }
    throw std::runtime_error("no dealer has a car");
}

/// In the list that is open. False when they are not in it.
inline bool TapPerson(ecs::Entity npc) {
    for (const auto& point : Vitora::Model::Instance().GetNavPointsToDisplay())
        if (NavigationUtils::EntityOf(*point) == npc) {
            EventSystem::Send(Messages::NavigationPointClick(point));
            return true;
        }
    return false;
}

} // namespace SampleEvening
