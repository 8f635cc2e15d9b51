/*
 * Plain data that carries people's roles and their ties to the character into a save and back. The
 * records come mostly in pairs: a small row struct for one person, and a SaveRecord that holds the
 * list of such rows. Rows refer to people by id and keep only what the role adds, while FIELDS
 * names the members of each struct. The setters build most rows by position, so the order of
 * declaration is part of the contract.
 */
#pragma once

#include "game/health/HealthComponents.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/StateHolder.h"
#include "game/social/RelationComponents.h"

/// What NPCs are in the world and to the character beside their person, and who has died.
namespace Save {

struct TeachersSave {
    FIELDS(TeachersSave, PersonId, Speciality, EducationType)
    std::string PersonId;
    // The member after this one has the same name as its type, so the type is written with a
    // leading :: to reach the global enum rather than the member.
    std::string Speciality;
    ::EducationType EducationType = ::EducationType::PrimarySchool;
};
struct TeachersSaveData : SaveRecord<TeachersSaveData> {
    FIELDS(TeachersSaveData, Teachers)
    std::vector<TeachersSave> Teachers;
};

struct ProfessorsSave {
    FIELDS(ProfessorsSave, PersonId, EducationType)
    std::string PersonId;
    ::EducationType EducationType = ::EducationType::PrimarySchool;
};
struct ProfessorsSaveData : SaveRecord<ProfessorsSaveData> {
    FIELDS(ProfessorsSaveData, Professors)
    std::vector<ProfessorsSave> Professors;
};

// There is nothing to keep beside the id; being listed is the role. The same holds for the sperm
// donor, simulatable NPC and romantic action rows.
struct BossesSave {
    FIELDS(BossesSave, PersonId)
    std::string PersonId;
};
struct BossesSaveData : SaveRecord<BossesSaveData> {
    FIELDS(BossesSaveData, Bosses)
    std::vector<BossesSave> Bosses;
};

struct SurgeonSave {
    FIELDS(SurgeonSave, PersonId, OperationsCount, SuccessOperationsCount, level, Type, DateCreated)
    std::string PersonId;
    // Keep the order of these two: they share a type, so the positional fill in the setter would
    // not notice an exchange.
    std::int32_t OperationsCount = 0, SuccessOperationsCount = 0;
    SurgeonLevel level = SurgeonLevel::Medium;
    PlasticSurgeryType Type = PlasticSurgeryType::Botox;
    WorldDate DateCreated;
};
struct SurgeonsSaveData : SaveRecord<SurgeonsSaveData> {
    FIELDS(SurgeonsSaveData, Surgeons)
    std::vector<SurgeonSave> Surgeons;
};

struct SpermDonorSave {
    FIELDS(SpermDonorSave, PersonId)
    std::string PersonId;
};
struct SpermDonorSaveData : SaveRecord<SpermDonorSaveData> {
    FIELDS(SpermDonorSaveData, SpermDonors)
    std::vector<SpermDonorSave> SpermDonors;
};

struct SimulatableNpcSave {
    FIELDS(SimulatableNpcSave, NpcId)
    std::string NpcId;
};
struct SimulatableNpcSaveData : SaveRecord<SimulatableNpcSaveData> {
    FIELDS(SimulatableNpcSaveData, Npcs)
    std::vector<SimulatableNpcSave> Npcs;
};

struct SexualityReactionSave {
    FIELDS(SexualityReactionSave, PersonId, CharacterSexuality, RelationhipReaction, Iteration)
    std::string PersonId;
    Sexuality CharacterSexuality = Sexuality::Straight;
    float RelationhipReaction = 0;
    std::int32_t Iteration = 0;
};
struct SexualityReactionSaveData : SaveRecord<SexualityReactionSaveData> {
    FIELDS(SexualityReactionSaveData, Reactions)
    std::vector<SexualityReactionSave> Reactions;
};

// One row per NPC, with all of its overdosed types together, so the NPC's id is not repeated for
// each type.
struct CommunicationOverdoseSave {
    FIELDS(CommunicationOverdoseSave, NpcId, Types)
    std::string NpcId;
    std::vector<CommunicationType> Types;
};
struct CommunicationCounterSave {
    FIELDS(CommunicationCounterSave, NpcId, Type, Count, Success)
    std::string NpcId;
    CommunicationType Type = CommunicationType::Chat;
    // A record without any counter shows as an empty NpcId with these defaults, so check the id
    // before relying on the type or count.
    std::int32_t Count = 0;
    bool Success = false;
};
struct CommunicationsSaveData : SaveRecord<CommunicationsSaveData> {
    FIELDS(CommunicationsSaveData, OcerdoseSaveData, CounterSaveData)
    std::vector<CommunicationOverdoseSave> OcerdoseSaveData;
    CommunicationCounterSave CounterSaveData; ///< the last one there is
};

struct RomanticAutoActionSave {
    FIELDS(RomanticAutoActionSave, PersonId)
    std::string PersonId;
};
struct RomanticLifeSaveData : SaveRecord<RomanticLifeSaveData> {
    FIELDS(RomanticLifeSaveData, RomanticAutoActionSaves)
    std::vector<RomanticAutoActionSave> RomanticAutoActionSaves;
};

/// Who waits for a name that the player chooses: newborns, and the character after a divorce.
struct NamesToChooseSaveData : SaveRecord<NamesToChooseSaveData> {
    // Only ids are kept, for NPCs and characters alike; the reason for waiting is not stored.
    FIELDS(NamesToChooseSaveData, PersonIds)
    std::vector<std::string> PersonIds;
};

using DeadNpcSave = Components::DeadNpcComponent;
// The rows are the live component under another name, so a change to DeadNpcComponent changes the
// shape of this record as well.
struct DeadNpcSaveData : SaveRecord<DeadNpcSaveData> {
    FIELDS(DeadNpcSaveData, DeathPersons)
    std::vector<DeadNpcSave> DeathPersons;
};

} // namespace Save
