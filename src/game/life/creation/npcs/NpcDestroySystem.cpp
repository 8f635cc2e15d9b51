/*
 * Removes NPCs who have no tie to the character any more. One Run reacts first to a character
 * whose main occupation changed, then to NPCs whose occupation changed, then takes those marked
 * with ToDestroyRequest, and sweeps through the unused ones once more when a
 * NextWorldDateIteration is there. Ordinary NPCs go through RemoveNpc, which spares a StoryNpc and
 * gives the NPC's places back to their organizations before the entity is destroyed.
 * DestroyPrisonNpcs only sets marks, and the loop over the marked ones comes later in the same
 * Run.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/person/RoleComponents.h"

#include <set>

using namespace Components;

namespace {

/// People come on demand; who no longer matters to the character goes. Relatives, partners, friends, colleagues,
/// classmates and cellmates stay, and whoever a story, a court or a gang still needs.
class NpcDestroySystem : public ecs::System {
    // Whoever carries IsDeathEvent is left out, so the role sweeps do not touch an NPC who is just
    // dying.
    template<class Role> using Living = ecs::Filter<ecs::Inc<NpcComponent, Role>, ecs::Exc<IsDeathEvent>>;

    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterComponent, MainOccupationChanged>> _changedCharacters{this};
    ecs::Filter<ecs::Inc<NpcComponent, OccupationChanged>> _changedNpcs{this};
    Living<BossComponent> _bosses{this};
    Living<ProfessorComponent> _professors{this};
    Living<TeacherComponent> _teachers{this};
    Living<SurrogateComponent> _surrogates{this};
    ecs::Filter<ecs::Inc<NpcComponent, ToDestroyRequest>> _marked{this};
    ecs::Filter<ecs::Inc<NpcComponent>, ecs::Exc<ServiceNpcComponent>> _ordinary{this};
    ecs::Filter<ecs::Inc<NpcComponent, ServiceNpcComponent>> _service{this};
    ecs::Filter<ecs::Inc<PersonComponent, GangMemberComponent>> _gangMembers{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        for (ecs::Entity entity : _changedCharacters) {
            const auto& character = entity.At<CharacterComponent>();
            DestroySpecialNpc();
            // A character who is a prisoner now still needs the other prisoners around.
            if (!character.Character->IsPrisoner()) DestroyPrisonNpcs();
            // Only education or a simple job starts the full sweep at once. After the loss of a
            // job, for example, the unused ones stay until the next yearly pass.
            const MainOccupation* occupation = character.Character->CurrentOccupation.get();
            if (dynamic_cast<const EducationService*>(occupation) || dynamic_cast<const SimpleWorkService*>(occupation))
                DestroyUnusedNpc(*character.Character, character.WorldId);
        }
        for (ecs::Entity entity : _changedNpcs) {
            // Copied before DestroySpecialNpc, which may destroy this very entity along with its
            // OccupationChanged. The test of the entity below has the same reason.
            auto previous = entity.At<OccupationChanged>().PreviousService;
            DestroySpecialNpc();
            if (entity && dynamic_cast<const Prison*>(previous.get())) RemoveNpc(entity);
        }
        for (ecs::Entity entity : _marked) RemoveNpc(entity);

        if (_years.Empty()) return;
        for (ecs::Entity entity : _characters) {
            const auto& character = entity.At<CharacterComponent>();
            DestroyUnusedNpc(*character.Character, character.WorldId);
        }
        // DestroyUnusedNpc passes over surrogates, so they need a step of their own.
        for (ecs::Entity entity : _surrogates) RemoveNpc(entity);
    }

private:
    /// The last place of a school stays: a school is known by its places. Orphans share theirs.
    static void Withdraw(const std::shared_ptr<MainOccupation>& occupation) {
        if (!occupation || !occupation->Organization || dynamic_cast<const OrphanageService*>(occupation.get())) return;
        // With two education places left, the first to be withdrawn goes and the second stays,
        // because Any then finds no other one.
        Organization& organization = *occupation->Organization;
        if (dynamic_cast<const EducationService*>(occupation.get()) && !organization.Any([&](const Service& other) {
                return &other != occupation.get() && dynamic_cast<const EducationService*>(&other);
            }))
            return;
        organization.RemoveService(*occupation);
    }

    static void RemoveNpc(ecs::Entity entity) {
        if (entity.Has<StoryNpc>()) return;
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        for (const auto& [occupation, period] : npc.OccupationHistory) Withdraw(occupation);
        // The current occupation can stand in the history as well, as SettleAtWork enters it
        // there. The test keeps such a place from being withdrawn twice.
        if (!npc.OccupationHistory.Has(npc.CurrentOccupation)) Withdraw(npc.CurrentOccupation);
        entity.Destroy();
    }

    /// Lets go of who taught or led the character where it no longer is. Relatives and partners only lose the role.
    void DestroySpecialNpc() {
        for (ecs::Entity character : _characters) {
            // Without an occupation both pointers are null: studiesElsewhere is then true for
            // every type, and TryDestroy finds no shared organization.
            const MainOccupation* occupation = character.At<CharacterComponent>().Character->CurrentOccupation.get();
            auto* education = dynamic_cast<const EducationService*>(occupation);
            // A character in MiddleSchool leaves the teachers of that type alone and tries those
            // of PrimarySchool. Bosses are tried without this test.
            auto studiesElsewhere = [&](EducationType type) { return !education || education->Type != type; };
            for (ecs::Entity boss : _bosses) TryDestroy<BossComponent>(boss, occupation);
            for (ecs::Entity professor : _professors)
                if (studiesElsewhere(professor.At<ProfessorComponent>().EducationType))
                    TryDestroy<ProfessorComponent>(professor, occupation);
            for (ecs::Entity teacher : _teachers)
                if (studiesElsewhere(teacher.At<TeacherComponent>().EducationType))
                    TryDestroy<TeacherComponent>(teacher, occupation);
        }
    }

    // There are three outcomes. An NPC in the character's organization keeps everything, one
    // elsewhere without a relationship is removed, and one elsewhere with a relationship stays,
    // loses the role and gets a past.
    template<class Role> void TryDestroy(ecs::Entity entity, const MainOccupation* ofCharacter) {
        if (entity.Has<StoryNpc>()) return;
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        const MainOccupation* ofNpc = npc.CurrentOccupation.get();
        if (ofCharacter && ofNpc && ofCharacter->Organization == ofNpc->Organization) return;
        if (!npc.IsRelationship()) return RemoveNpc(entity);
        entity.Remove<Role>();
        NpcCreation(Home(), _tracker.Get()).GivePast(entity); // a teacher came without one
    }

    // Counts somebody as bound for prison before the change is carried out, while
    // CurrentOccupation can still be the old one.
    static bool IsBeingAdmitted(ecs::Entity entity) {
        auto* request = entity.TryGet<ChangeOccupationRequest>();
        return request && dynamic_cast<const Prison*>(request->Service.get());
    }

    /// Their prison leaves the world, so that no story holds them.
    void DestroyPrisonNpcs() {
        for (ecs::Entity entity : _ordinary)
            if (NpcOn(entity).IsPrisoner() || IsBeingAdmitted(entity)) entity.Put(ToDestroyRequest{});
        for (ecs::Entity entity : _service)
            if (NpcOn(entity).IsPrisoner()) entity.Put(ToDestroyRequest{});
    }

    void DestroyUnusedNpc(const Character& character, const std::string& worldId) {
        std::set<std::string> gangMembers;
        // Ids are compared, so an NPC stays if an entity with GangMemberComponent names the same
        // person.
        for (ecs::Entity entity : _gangMembers) gangMembers.insert(entity.At<PersonComponent>().Person->Id);
        auto isHeld = [](ecs::Entity entity) {
            return entity.Has<PregnancyComponent>() || entity.Has<ParticipantCivilProcedure>();
        };
        // One reason is enough to stay. NPCs of another world are not judged here, since the ties
        // are asked for this one character.
        for (ecs::Entity entity : _ordinary) {
            const auto& component = entity.At<NpcComponent>();
            const Npc& npc = *component.Npc;
            if (component.WorldId != worldId || isHeld(entity) || entity.Has<StripNpcComponent>() ||
                entity.Has<SurrogateComponent>() || entity.Has<TeacherComponent>() || entity.Has<BossComponent>() ||
                entity.Has<ProfessorComponent>() || npc.IsRelationship() || npc.IsCoWorker(character) ||
                npc.IsClassmate(character) || npc.IsCellmate(character) || IsBeingAdmitted(entity) ||
                gangMembers.contains(npc.Id))
                continue;
            RemoveNpc(entity);
        }
        for (ecs::Entity entity : _service) {
            auto& component = entity.At<NpcComponent>();
            if (component.WorldId != worldId || !component.UnusedNpc || isHeld(entity)) continue;
            if (component.Npc->IsRelationship()) { // an opponent who became an enemy stays, like anybody else
                component.UnusedNpc = false;
                // Without ServiceNpcComponent the entity matches _ordinary from now on, so later
                // sweeps judge it there, where IsRelationship keeps it.
                entity.Remove<ServiceNpcComponent>();
            } else {
                entity.Destroy();
            }
        }
    }
};
REGISTER_SYSTEM(NpcDestroySystem);

} // namespace
