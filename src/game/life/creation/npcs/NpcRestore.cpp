/*
 * Rebuilds NPCs from a save and hangs their saved roles, health and crimes back on them.
 * RestorePeople first posts an entity for each saved NPC with an id, then builds a Town, an index
 * from person id to entity, and passes it to the steps that hand out the records. The index is
 * filled once, in its constructor, so it has to be built after RestoreWorldNpc and does not learn
 * of entities posted later. The dead are posted last, on entities of their own.
 */
#include "game/core/CommonUtils.h"
#include "game/crime/CrimeSaveData.h"
#include "game/health/HealthSaveData.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/life/creation/npcs/RoleSaveData.h"
#include "game/life/creation/town/SavedPlaces.h"
#include "game/life/people/NameChanging.h"

using namespace Components;

// Everybody but the character comes back from a save here. Records name their person by id.

namespace {

/// Gives each saved entry to the entity of its person. Entries of people who are not there are passed over.
class Town {
public:
    explicit Town(const NpcCreation& town) {
        // If two people had the same id, only the later one would be in the index.
        for (ecs::Entity entity : town.People) _people[entity.At<PersonComponent>().Person->Id] = entity;
    }
    // An unknown id gives an empty entity, which tests as false. Each relies on that to pass over
    // the entry.
    ecs::Entity Find(const std::string& id) const {
        auto found = _people.find(id);
        return found == _people.end() ? ecs::Entity() : found->second;
    }
    // The member pointer says which field of the entry holds the person's id, since the save types
    // call it PersonId or NpcId. Several entries for one person lead to several calls, in the
    // order of the list.
    template<class Entry, class Give>
    void Each(const std::vector<Entry>& list, std::string Entry::*id, Give&& give) const {
        for (const Entry& entry : list)
            if (ecs::Entity person = Find(entry.*id)) give(person, entry);
    }
    /// Only to NPCs who are not here for a single job.
    template<class Entry, class Give>
    void EachNpc(const std::vector<Entry>& list, std::string Entry::*id, Give&& give) const {
        // The test is made afresh for each entry, so the order of the lists matters. Somebody
        // listed as surgeon and as teacher gets ServiceNpcComponent in the surgeon step and is
        // then passed over in the teacher step.
        Each(list, id, [&](ecs::Entity entity, const Entry& entry) {
            if (entity.Has<NpcComponent>() && !entity.Has<ServiceNpcComponent>()) give(entity, entry);
        });
    }

private:
    std::unordered_map<std::string, ecs::Entity> _people;
};

void RestoreWorldNpc(const NpcCreation& town, const std::string& worldId, const SaveDataLoaded& saved) {
    SavedPlaces places(town.World, saved);
    for (const Save::NpcSave& save : SavedList(saved, &Save::NpcSaveData::Npcs)) {
        // Records find their person by id alone, so nothing could be given back to a person
        // without one. The rest of the list is still restored.
        if (save.Id.empty()) {
            CommonUtils::SendHandledError("A person was saved without an id");
            continue;
        }
        auto npc = std::make_shared<Npc>(save);
        WorldGenerator::ReplaceLostParameters(*npc);
        places.Link(*npc, save);
        town.SetFiltersForNpc(*npc);
        // The three components share one Npc. PersonComponent is what lets Town find it
        // afterwards.
        ecs::Entity entity = town.World.Post(NpcComponent{worldId, npc});
        entity.Put(ParametersComponent{npc});
        entity.Put(PersonComponent{worldId, npc});
        places.AddComponents(entity, save);
    }
}

void RestoreRoles(const Town& town, const SaveDataLoaded& saved) {
    using namespace Save;
    if (auto* record = saved.Get<CommunicationsSaveData>()) {
        // This is a single record, and the vector around it lets EachNpc look up its person like
        // the others.
        town.EachNpc(std::vector{record->CounterSaveData}, &CommunicationCounterSave::NpcId,
                     [](ecs::Entity npc, const auto& save) {
                         npc.Put(CommunicationCounter{save.Type, save.Count, save.Success});
                     });
        town.EachNpc(record->OcerdoseSaveData, &CommunicationOverdoseSave::NpcId,
                     [](ecs::Entity npc, const auto& save) { npc.Put(CommunicationOverdose{save.Types}); });
    }
    town.EachNpc(SavedList(saved, &ProfessorsSaveData::Professors), &ProfessorsSave::PersonId,
                 [](ecs::Entity npc, const auto& save) { npc.Put(ProfessorComponent{save.EducationType}); });
    town.EachNpc(SavedList(saved, &SurgeonsSaveData::Surgeons), &SurgeonSave::PersonId,
                 [](ecs::Entity npc, const auto& save) {
                     npc.Put(PlasticSurgeonComponent{save.OperationsCount, save.SuccessOperationsCount, save.level,
                                                     save.Type, save.DateCreated});
                     npc.Put(ServiceNpcComponent{});
                     npc.Put(HealthComponent{});
                     // Without PersonComponent the surgeon no longer matches NpcCreation::People,
                     // but the Town index was filled before and still finds the entity.
                     npc.Remove<ParametersComponent>();
                     npc.Remove<PersonComponent>();
                 });
    town.EachNpc(SavedList(saved, &TeachersSaveData::Teachers), &TeachersSave::PersonId,
                 [](ecs::Entity npc, const auto& save) {
                     npc.Put(TeacherComponent{save.Speciality, save.EducationType});
                 });
    town.EachNpc(SavedList(saved, &BossesSaveData::Bosses), &BossesSave::PersonId,
                 [](ecs::Entity npc, const auto&) { npc.Put(BossComponent{}); });
    town.EachNpc(SavedList(saved, &SpermDonorSaveData::SpermDonors), &SpermDonorSave::PersonId,
                 [](ecs::Entity npc, const auto&) {
                     npc.Put(SpermDonorComponent{});
                     npc.Put(ServiceNpcComponent{});
                 });
    // Surgeons and donors are service NPCs by now and therefore do not get this component here.
    town.EachNpc(SavedList(saved, &SimulatableNpcSaveData::Npcs), &SimulatableNpcSave::NpcId,
                 [](ecs::Entity npc, const auto&) { npc.Put(SimulatableNpcComponent{}); });
    town.EachNpc(SavedList(saved, &SexualityReactionSaveData::Reactions), &SexualityReactionSave::PersonId,
                 [](ecs::Entity npc, const auto& save) {
                     npc.Put(SexualityReaction{save.CharacterSexuality, save.RelationhipReaction, save.Iteration});
                 });
}

void RestoreNamesToChoose(const Town& town, const SaveDataLoaded& saved) {
    const auto* record = saved.Get<Save::NamesToChooseSaveData>();
    if (!record) return;
    // A kid becomes Newborn and the character gets LastNameToChoose. An NPC who is no longer a kid
    // gets neither.
    for (const std::string& id : record->PersonIds) {
        ecs::Entity person = town.Find(id);
        const auto* npc = person.TryGet<NpcComponent>();
        if (npc && npc->Npc->IsKid()) person.Put(Newborn{});
        if (person && person.Has<CharacterComponent>()) person.Put(LastNameToChoose{});
    }
}

/// Of the character too.
void RestoreHealthAndCrimes(const Town& town, const SaveDataLoaded& saved) {
    using namespace Save;
    town.Each(SavedList(saved, &HealthSaveData::HealthData), &HealthSave::PersonId,
              [](ecs::Entity person, const auto& save) {
                  // The last field is derived: true when there is a text for the cause of death,
                  // false when that text is empty.
                  person.Put(HealthComponent{false, save.DeathType, save.CauseDeathText, !save.CauseDeathText.empty()});
              });
    town.Each(SavedList(saved, &DrugAddictionSaveData::DrugAddictionSaves), &DrugAddictionSave::PersonId,
              [](ecs::Entity person, const auto& save) { person.Put(DrugAddictionComponent{save.AddictionProgress}); });
    town.Each(SavedList(saved, &SexualAddictionSaveData::SexualAddictionSaves), &SexualAddictionSave::PersonId,
              [](ecs::Entity person, const auto& save) { person.Put(save.SexualAddictionComponent); });
    town.Each(SavedList(saved, &AlcoholAddictionSaveData::AlcoholAddictionSave), &AlcoholAddictionSave::PersonId,
              [](ecs::Entity person, const auto& save) { person.Put(save.AlcoholAddictionComponent); });
    town.Each(SavedList(saved, &KillRequestSaveData::KillRequestData), &KillRequestSave::PersonId,
              [](ecs::Entity person, const auto&) { person.Put(KillRequest{}); });
    town.Each(SavedList(saved, &CrimeSaveData::CrimesSaves), &CrimeSave::PersonId,
              [](ecs::Entity person, const auto& save) {
                  person.At<PersonComponent>().Person->CrimeHistoryList.Restore(save);
              });
}

} // namespace

void Family::RestorePeople(const NpcCreation& town, const std::string& worldId, const SaveDataLoaded& saved) {
    RestoreWorldNpc(town, worldId, saved);
    Town people(town);
    RestoreRoles(people, saved);
    RestoreHealthAndCrimes(people, saved);
    RestoreNamesToChoose(people, saved);
    // Taken by value because WorldId is replaced by the id of the world being restored. The copy
    // is then moved into its entity.
    for (DeadNpcComponent dead : SavedList(saved, &Save::DeadNpcSaveData::DeathPersons)) {
        dead.WorldId = worldId;
        town.World.Post(std::move(dead));
    }
}
