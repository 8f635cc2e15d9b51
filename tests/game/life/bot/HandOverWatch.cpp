/*
 * Compares the player's close family before and after a child takes over the game. OnPopup takes a
 * snapshot of names and belongings when the dynasty question is shown, and AfterPress waits until
 * the player's id has changed, then checks the snapshot against the world once. Those found alive
 * or among the dead are struck from the snapshot, so whoever is left in it has vanished.
 */
#include "engine/ui/Controls.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/model/assets/Belongings.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

/// When a child takes over, the family stays in the world, free, and with all that was theirs.
class HandOverWatch : public bot::Watch {
    struct Relative {
        std::string Name;
        std::set<std::string> Things;
    };
    // Id of the player who was asked; empty while there is no hand-over to wait for.
    std::string _parent;
    std::map<std::string, Relative> _family; ///< when the player was asked for the last time

    // The id is part of the text so that two things with the same title stay two entries in the
    // set.
    static std::set<std::string> ThingsOf(const Person& person) {
        std::set<std::string> things;
        for (const auto& thing : Belongings::Of(*Vitora::Model::Instance().World(), person.Id))
            things.insert(thing->Title + " (" + thing->Id + ")");
        return things;
    }

    void OnStart() override { _parent.clear(); }

    void OnPopup(const PopupViewBase& popup) override {
        const auto* header = popup.Find<ui::Text>("header");
        if (!header || !bot::Answer{*header->Value}.Says({"life/StartDynasty"}, "title/confirm")) return;
        _parent = Me().Id;
        // The assignment drops an earlier snapshot, so a question asked again starts afresh with
        // the player alone.
        _family = {{_parent, {Me().FullName(), ThingsOf(Me())}}};
        for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities()) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            if (npc.IsKid() || npc.PersonalRelationship() == PersonalRelationshipType::Partner)
                _family[npc.Id] = {npc.FullName(), ThingsOf(npc)};
        }
    }

    void AfterPress() override {
        if (_parent.empty() || Me().Id == _parent) return;
        // Cleared before the checks, so that one hand-over is judged once and not after each later
        // press.
        _parent.clear();
        if (!_family.contains(Me().Id)) return; // it was refused, and this is another life
        for (ecs::Entity entity : Vitora::Model::Instance().GetEntities<PersonComponent>()) {
            const Person& person = *entity.At<PersonComponent>().Person;
            const auto known = _family.find(person.Id);
            if (known == _family.end()) continue;
            // The heir is in the snapshot too, and the test for family membership applies only to
            // entities that have an NpcComponent.
            const auto* relative = entity.TryGet<NpcComponent>();
            if (relative && !relative->Npc->IsFamilyMember()) Fail(known->second.Name + " is no longer of the family");
            if (person.IsPrisoner()) Fail(known->second.Name + " stays in prison for an heir");
            if (entity.Has<Newborn>()) Fail(known->second.Name + " is to be named by an heir");
            if (ThingsOf(person) != known->second.Things) Fail("an heir's family has other things than before");
            // Comes last because known is invalid afterwards, and the failures above still need
            // its name.
            _family.erase(known);
        }
        // Who was dying when the child took over is mourned there.
        for (ecs::Entity dead : Vitora::Model::Instance().GetEntities<DeadNpcComponent>())
            _family.erase(dead.At<DeadNpcComponent>().Id);
        if (!_family.empty()) Fail(_family.begin()->second.Name + " is gone when a child takes over");
    }
};
REGISTER_WATCH(HandOverWatch);

} // namespace
