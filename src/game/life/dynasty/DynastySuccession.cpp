/*
 * Hands the game over from the character to one of its children. StartDynastySystem puts a
 * SuccessionRequest on the chosen child; Run picks it up and SoulReplacement builds two new
 * persons, a Character from the child and an Npc from the old character. Everyone else, living or
 * dead, is then given a new place in the heir's family or leaves the world. Last, both entities
 * get their conversion requests, and StartDynastySystem waits until both are marked as finished.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/CareerRequests.h"
#include "game/career/OccupationSwitch.h"
#include "game/career/jobs/Salary.h"
#include "game/crime/prison/Sentence.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/health/DeathSystem.h"
#include "game/health/HealthComponents.h"
#include "game/life/creation/BirthEntry.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/dynasty/Dynasty.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/life/people/NameChanging.h"
#include "game/life/start/NewLife.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/parameters/ParameterModifier.h"
#include "game/model/person/RoleComponents.h"
#include "game/save/SaveEvents.h"
#include "game/social/RelationComponents.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/romance/reactions/ReactionRequests.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace {

/// Makes a child the character and the character its parent, and arranges the family around the heir. It stands right
/// before those who convert the two entities, so that no rule and no save meets a world that is half handed over.
class DynastySuccession : public ecs::System {
    template<class... T> using Filter = ecs::Filter<ecs::Inc<T...>>;
    Filter<NpcComponent, SuccessionRequest> _heirs{this};
    Filter<CharacterComponent> _characters{this};
    Filter<NpcComponent> _npcs{this};
    Filter<DeadNpcComponent> _dead{this};
    Filter<DeathProcess> _deaths{this};
    Filter<StolenDogComponent> _stolenDogs{this};
    Filter<DeadAnimalComponent> _deadDogs{this};

    using Family = FamilyRelationshipType;

public:
    void Run() override {
        for (ecs::Entity heir : _heirs) {
            // The conversion request that SoulReplacement puts on the character also serves as a
            // lock. A second heir met before the conversion is done loses its request without a
            // second swap.
            if (ecs::Entity character = _characters.First(); character && !character.Has<ConvertToNpcRequest>())
                SoulReplacement(character, heir);
            heir.Remove<SuccessionRequest>(); // only now: while it stands, what is reset makes no enemies
        }
    }

private:
    // The order matters: the new persons are copied from the old ones first, then the family is
    // rearranged, then parameters are rebuilt and the old life is closed. The conversion requests
    // come at the end, when both persons are complete.
    void SoulReplacement(ecs::Entity characterEntity, ecs::Entity kidEntity) {
        const auto old = characterEntity.At<CharacterComponent>().Character;
        const auto kid = kidEntity.At<NpcComponent>().Npc;

        auto heir = std::make_shared<Character>(*kid);
        heir->BirthLocation = old->BirthLocation;
        heir->SetCurrentLocation(old->CurrentLocation());
        heir->AvailableLocations = old->AvailableLocations;
        heir->CurrentDiseases.clear();
        for (const auto& [id, story] : old->StoriesHistory) // no family is told the story of a year twice
            if (story.StoryType == StoryType::AgePlus) {
                // The story is copied into the heir's history and only that copy is edited, so the
                // old character's record keeps its state. An entry of the heir's own under the
                // same id is replaced.
                StoryState& known = heir->StoriesHistory[id] = story;
                known.IsStoryOver = true;
                known.WaitingAnswer.reset();
            }

        auto parent = std::make_shared<Npc>(*old);
        parent->FamilyRelationship = Family::Parent;

        for (ecs::Entity dead : _dead) RearrangeDead(dead, *kid);
        for (ecs::Entity npc : _npcs) Rearrange(npc, *kid);
        heir->AgeLog.AddRecord(BirthEntry(Home(), *heir, parent.get()));

        // Child and parent swap sides but keep their bond: a child whose Relationship stood at 80
        // leaves the parent with 80. The value is set after SetupParameters, which must have given
        // the parent a Relationship parameter.
        const float relationship = kid->Parameters->Get(ParameterType::Relationship)->Value();
        SetupParameters(*heir, WorldGenerator::GetDefaultCharacterParameters());
        SetupParameters(*parent, WorldGenerator::GetDefaultNpcParameters());
        parent->Parameters->Get(ParameterType::Relationship)->Set(relationship);

        EndOldLife(characterEntity, *parent);
        // GetOrAdd keeps a component that the child already has, so an existing state of health or
        // addiction is not reset.
        kidEntity.GetOrAdd<HealthComponent>();
        kidEntity.GetOrAdd<DrugAddictionComponent>();
        characterEntity.Put(ConvertToNpcRequest{parent});
        kidEntity.Put(ConvertToCharacterRequest{heir});
        // The very next save replaces the stored life: no year of the parent stands behind one of the heir.
        Home().Post(OverrideSaveDataRequest{});
        EventSystem::Send(DatingSim_PlayerDieEvent{});
    }

    // Without the check for an empty id, a person with no id would match a child whose second
    // parent is not recorded.
    static bool IsParentOf(const Npc& kid, const std::string& id) {
        return !id.empty() && (id == kid.ParentFirstId || id == kid.ParentSecondId);
    }

    // Children of the character become siblings of the heir, and the heir's other parent becomes a
    // parent. The rest are dropped at once, for example the character's own dead mother, who would
    // be a grandparent.
    static void RearrangeDead(ecs::Entity entity, const Npc& heir) {
        auto& dead = entity.At<DeadNpcComponent>();
        dead.PersonalRelationship = PersonalRelationshipType::None;
        if (dead.FamilyRelationship == Family::Kid)
            dead.FamilyRelationship = Family::Sibling;
        else if (dead.FamilyRelationship == Family::StepKid)
            dead.FamilyRelationship = Family::StepSibling;
        else if (IsParentOf(heir, dead.Id))
            dead.FamilyRelationship = Family::Parent;
        else
            entity.Destroy();
    }

    /// `None` for who leaves the world.
    static Family RelationToHeir(const Npc& npc, const Npc& heir) {
        // Tested first, so that the heir's other parent stays a parent whatever the tie to the old
        // character, even after a separation.
        if (IsParentOf(heir, npc.Id)) return Family::Parent;
        // One shared parent is enough for a sibling. A partner's child from before, who shares
        // neither parent with the heir, becomes a step-sibling.
        if (npc.IsKid())
            return IsParentOf(heir, npc.ParentFirstId) || IsParentOf(heir, npc.ParentSecondId) ? Family::Sibling
                                                                                               : Family::StepSibling;
        const auto tie = npc.PersonalRelationship();
        return tie == PersonalRelationshipType::Engaged || tie == PersonalRelationshipType::Partner ? Family::StepParent
                                                                                                    : Family::None;
    }

    static void Rearrange(ecs::Entity entity, const Npc& heir) {
        entity.Remove<ParticipantCivilProcedure>();
        // Service staff belong to the old life and go before any family question is asked.
        if (entity.Has<ServiceNpcComponent>()) return void(entity.Put(ToDestroyRequest{}));
        // This stands before the test for the heir, so that the heir loses these leftovers too.
        Forget<CommunicationCounter, CommunicationOverdose, SexualityReaction, ProcessingAutoRomanticActionComponent,
               NpcTookInitiativeComponent, NpcWaitInitiativeComponent, NpcNegativeReactionComponent, StoryNpc, Newborn>(
            entity);
        Npc& npc = *entity.At<NpcComponent>().Npc;
        // The same object is meant, not an equal one: SoulReplacement took its reference from this
        // very component. The heir keeps its family fields, as a new Character has already been
        // copied from it.
        if (&npc == &heir) return;

        // Must come before the resets below, because RelationToHeir reads the personal
        // relationship to recognise a step-parent.
        const Family family = RelationToHeir(npc, heir);
        npc.FamilyRelationship = family;
        npc.SetPersonalRelationship(PersonalRelationshipType::None);
        npc.PreviousPersonalRelationship = PersonalRelationshipType::None;
        npc.FlirtProgress = {};
        npc.UnFriendYearsCount = 0;
        Forget<BossComponent, TeacherComponent, ProfessorComponent>(entity);
        if (family == Family::None) return void(entity.Put(ToDestroyRequest{}));
        npc.Parameters->Get(ParameterType::Relationship)
            ->Set(WorldGenerator::DefaultParameterValue(ParameterType::Relationship));
        // Blood relatives start at 0, everyone else at the default. The question is asked only
        // after the new family relationship has been stored.
        npc.Parameters->Get(ParameterType::Sympathy)
            ->Set(npc.IsBloodRelative() ? 0 : WorldGenerator::DefaultParameterValue(ParameterType::Sympathy));
    }

    template<class... Component> static void Forget(ecs::Entity entity) { (entity.Remove<Component>(), ...); }

    /// The standard set of the person's new kind, with the values that they had.
    static void SetupParameters(Person& person, const WorldGenerator::ParameterMap& additional) {
        WorldGenerator::ParameterMap set = WorldGenerator::GetDefaultParameters();
        for (const auto& [type, parameter] : additional) set[type] = parameter;
        // Values must be carried over before ClearAll empties the source. If the set brings Health
        // at 100 and the person had 70, the new parameter gets 70. A type that the person lacked
        // keeps its default, and one that is not in the set is lost.
        for (const auto& [type, parameter] : set)
            if (const Parameter* had = person.Parameters->Get(type)) parameter->Set(had->Value());
        person.Parameters->ClearAll();
        for (const auto& [type, parameter] : set) person.Parameters->Add(type, parameter);
    }

    /// Nothing that was under way for the old character reaches the heir.
    void EndOldLife(ecs::Entity character, Npc& parent) {
        if (character.Has<DeathProcess>()) {
            // The parent dies in the heir's world, and is mourned there in the heir's words.
            parent.Parameters->Get(ParameterType::Health)->Set(0);
            // A fresh component takes over the cause of death alone; its other fields go back to
            // their defaults.
            character.Put(HealthComponent{.DeathType = character.GetOrAdd<HealthComponent>().DeathType});
        }
        // The cast gives null for any other occupation. The copied pointer keeps the prison alive
        // after SwitchOccupation has taken it from the parent, since LeavePrison still needs it.
        if (const auto cell = std::dynamic_pointer_cast<Prison>(parent.CurrentOccupation)) {
            SwitchOccupation(Home(), parent, nullptr);
            LeavePrison(parent, *cell);
            parent.SubLocationType = SubLocationType::World;
        }
        // An heir gets no dogs. They leave with the year, and so does one for which nobody waits any more.
        for (ecs::Entity dog : _stolenDogs) dog.Remove<StolenDogComponent>();
        for (ecs::Entity dog : _deadDogs) dog.Destroy(); // many died before the heir was born
        // The filter covers everyone who is dying, not just the old character. It has to follow
        // the test at the top of this method, which looks for the same component.
        for (ecs::Entity death : _deaths) death.Remove<DeathProcess>();
        Forget<RomanticAutoActionComponent, GangMemberComponent, PrisonJobComponent, EscapeeComponent,
               BossPayRiseComponent, BossPromotionComponent, PromiseComponent, ParameterModifierComponent,
               LastNameToChoose>(character);
        auto& queues = PopupQueueManager::Instance();
        queues.ClearQueues(queues.HasCurrent() ? std::vector{queues.CurrentQueueId()} : std::vector<std::string>());
    }
};
REGISTER_SYSTEM(DynastySuccession);

} // namespace
