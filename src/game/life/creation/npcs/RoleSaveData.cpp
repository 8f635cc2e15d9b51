/*
 * Turns the role components of people into save records. Most setters supply only Add, which is
 * handed one person's id and component and appends a single row to the record's list. The last
 * four derive from SaveSetter instead and walk their own filters in Fill, because they combine
 * several components, treat the character too, or store something other than a plain row per role.
 * Apart from the dead, people are written by id alone, so a row means nothing without the person
 * it points to.
 */
#include "game/life/creation/npcs/RoleSaveData.h"

#include "game/life/creation/FamilyRequests.h"
#include "game/life/people/NameChanging.h"
#include "game/model/person/RoleComponents.h"
#include "game/save/PersonSetter.h"

namespace {

using namespace Components;

class SetSaveDataTeacher : public NpcSetter<Save::TeachersSaveData, TeacherComponent> {
    void Add(Save::TeachersSaveData& record, const std::string& id, const TeacherComponent& teacher) override {
        // The row is filled by position, so the order has to match the members of TeachersSave;
        // the component's Specialization lands in Speciality.
        record.Teachers.push_back({id, teacher.Specialization, teacher.EducationType});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataTeacher);

class SetSaveDataProfessor : public NpcSetter<Save::ProfessorsSaveData, ProfessorComponent> {
    void Add(Save::ProfessorsSaveData& record, const std::string& id, const ProfessorComponent& professor) override {
        record.Professors.push_back({id, professor.EducationType});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataProfessor);

class SetSaveDataBoss : public NpcSetter<Save::BossesSaveData, BossComponent> {
    // The component stays unnamed because having it is the whole fact to save: the id in the list
    // says that this person is a boss.
    void Add(Save::BossesSaveData& record, const std::string& id, const BossComponent&) override {
        record.Bosses.push_back({id});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataBoss);

class SetSaveDataPlasticSurgeon : public NpcSetter<Save::SurgeonsSaveData, PlasticSurgeonComponent> {
    void Add(Save::SurgeonsSaveData& record, const std::string& id, const PlasticSurgeonComponent& surgeon) override {
        // OperationsCount and SuccessOperationsCount are both integers side by side, so swapping
        // them here would still compile and silently exchange the two figures in the save.
        record.Surgeons.push_back({id, surgeon.OperationsCount, surgeon.SuccessOperationsCount, surgeon.Level,
                                   surgeon.Type, surgeon.DateCreated});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataPlasticSurgeon);

class SetSaveDataSpermDonor : public NpcSetter<Save::SpermDonorSaveData, SpermDonorComponent> {
    void Add(Save::SpermDonorSaveData& record, const std::string& id, const SpermDonorComponent&) override {
        record.SpermDonors.push_back({id});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataSpermDonor);

class SetSaveDataSimulatable : public NpcSetter<Save::SimulatableNpcSaveData, SimulatableNpcComponent> {
    void Add(Save::SimulatableNpcSaveData& record, const std::string& id, const SimulatableNpcComponent&) override {
        record.Npcs.push_back({id});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataSimulatable);

class SetSaveDataSexualityReaction : public NpcSetter<Save::SexualityReactionSaveData, SexualityReaction> {
    void Add(Save::SexualityReactionSaveData& record, const std::string& id,
             const SexualityReaction& reaction) override {
        record.Reactions.push_back({id, reaction.CharacterSexuality, reaction.RelationhipReaction, reaction.Iteration});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataSexualityReaction);

class SetSaveDataCommunications : public SaveSetter<Save::CommunicationsSaveData> {
    ecs::Filter<ecs::Inc<CommunicationCounter, NpcComponent>> _counters{this};
    ecs::Filter<ecs::Inc<CommunicationOverdose, NpcComponent>> _overdoses{this};

    void Fill(Save::CommunicationsSaveData& record) override {
        // The record has room for one counter, so each pass overwrites the one before: with
        // counters for two NPCs, only the second visited is kept. With no counter at all the field
        // stays as the record brought it. An NPC without a person is skipped, since there is no id
        // to write.
        for (ecs::Entity entity : _counters)
            if (const auto& npc = entity.At<NpcComponent>().Npc) {
                const auto& counter = entity.At<CommunicationCounter>();
                record.CounterSaveData = {npc->Id, counter.Type, counter.Count, counter.Success};
            }
        // Overdoses are appended, unlike the counter above, so every NPC with a person gets a row
        // holding all its types.
        for (ecs::Entity entity : _overdoses)
            if (const auto& npc = entity.At<NpcComponent>().Npc)
                record.OcerdoseSaveData.push_back({npc->Id, entity.At<CommunicationOverdose>().Types});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataCommunications);

class SetSaveDataRomanticLife : public SaveSetter<Save::RomanticLifeSaveData> {
    // Both components are required, so a character without the automatic action leaves no row, and
    // the presence of the id is what records it.
    ecs::Filter<ecs::Inc<CharacterComponent, RomanticAutoActionComponent>> _characters{this};

    void Fill(Save::RomanticLifeSaveData& record) override {
        for (ecs::Entity entity : _characters)
            if (const auto& character = entity.At<CharacterComponent>().Character)
                record.RomanticAutoActionSaves.push_back({character->Id});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataRomanticLife);

class SetSaveDataNamesToChoose : public SaveSetter<Save::NamesToChooseSaveData> {
    ecs::Filter<ecs::Inc<NpcComponent, Newborn>> _newborns{this};
    ecs::Filter<ecs::Inc<CharacterComponent, LastNameToChoose>> _divorced{this};

    void Fill(Save::NamesToChooseSaveData& record) override {
        // Newborns and characters go into the same list, newborns first. The record does not mark
        // which is which, so a reader has to tell them apart by the person.
        for (ecs::Entity entity : _newborns) record.PersonIds.push_back(entity.At<NpcComponent>().Npc->Id);
        for (ecs::Entity entity : _divorced) record.PersonIds.push_back(entity.At<CharacterComponent>().Character->Id);
    }
};
REGISTER_SAVE_SETTER(SetSaveDataNamesToChoose);

class SetSaveDataDeathPersons : public SaveSetter<Save::DeadNpcSaveData> {
    ecs::Filter<ecs::Inc<DeadNpcComponent>> _dead{this};

    void Fill(Save::DeadNpcSaveData& record) override {
        // The component itself is the row, so it is copied whole, and no NpcComponent is needed on
        // the entity.
        for (ecs::Entity entity : _dead) record.DeathPersons.push_back(entity.At<DeadNpcComponent>());
    }
};
REGISTER_SAVE_SETTER(SetSaveDataDeathPersons);

} // namespace
