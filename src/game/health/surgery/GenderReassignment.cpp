/*
 * Switches the gender of the character, gives a matching new appearance and then goes through the
 * acquaintances, leaving out service NPCs. Their reaction is looked up in a table by conformity,
 * kind of relationship and sexuality. Closing the loop over them, a component marks the change on
 * the character and an event reports the finished activity to the world.
 */
#include "game/health/surgery/GenderReassignment.h"

#include "engine/ecs/System.h"
#include "game/core/Chance.h"
#include "game/core/NavigationElementType.h"
#include "game/health/surgery/SurgerySettings.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"
#include "game/social/requests/BreakOff.h"
#include "game/social/romance/SexEvents.h"

using namespace Components;

namespace {

float ReactionToTransition(const Npc& npc, const CSRTable& reactions) {
    // Children of the character below school age have no opinion yet, so the table is not asked.
    if (npc.FamilyRelationship == FamilyRelationshipType::Kid &&
        npc.AgeInYears() < SettingsProvider::Get<EducationSettings>()._primarySchoolAge)
        return 0;
    // Relatives are looked up by their family tie and others by the personal one, so the table
    // needs keys from both enums.
    std::string key =
        npc.IsFamilyMember() ? reflect::NameOf(npc.FamilyRelationship) : reflect::NameOf(npc.PersonalRelationship());
    return reactions.GetReaction(npc.Parameters->Get(ParameterType::Conformity)->Value(), key, npc.Sexuality);
}

} // namespace

void ReassignGender(ecs::Entity character, const GenderSurgerySettings& settings, int earlierOperations) {
    ecs::World& world = *character.Home();
    auto me = character.At<CharacterComponent>().Character;
    me->Gender = me->Gender == Genders::Male ? Genders::Female : Genders::Male;
    // Must follow the switch, because the appearance is generated from the new gender.
    me->SetAppearanceState(WorldGenerator::GenerateRandomAppearance(me->AgeInYears(), me->Gender, me->Race));

    using Acquaintances = ecs::Query<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<ServiceNpcComponent>>;
    for (ecs::Entity entity : Acquaintances(world)) {
        const auto& npc = entity.At<NpcComponent>().Npc;
        float reaction = ReactionToTransition(*npc, settings._reactions);
        if (earlierOperations >= settings._operationsLimit)
            npc->Parameters->Get(ParameterType::Relationship)->Inc(reaction);
        if (npc->IsClosePartner() && settings._partnerChanceToLeaveAfterGenderReassignment < Roll())
            BreakOff(world, me, npc, MarriageBrokeUpReason::GenderReassignment);
    }
    character.Put(CharacterSexualChanging{});
    world.Post(ActivityFinished{
        NavigationElementType::GenderReassignment, {}, std::make_shared<GenderReassignmentActivityResult>()});
}
