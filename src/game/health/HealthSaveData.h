/*
 * Plain records that carry health state through a save: causes of death, diseases, pending kill
 * requests and the three addictions. Rows are tied to people by a PersonId string, except
 * diseases, which carry none because they belong to the character alone. Each SaveRecord type
 * wraps one vector of rows, and each struct repeats its members in FIELDS, so a new member belongs
 * in that list too.
 */
#pragma once

#include "game/health/HealthComponents.h"
#include "game/model/person/record/Disease.h"
#include "game/save/StateHolder.h"

/// Health, sickness, addictions and deaths to come.
namespace Save {

struct HealthSave {
    FIELDS(HealthSave, PersonId, DeathType, CauseDeathText)
    std::string PersonId;
    ::DeathType DeathType = ::DeathType::None;
    std::string CauseDeathText; ///< empty where none of its own is told
};
struct HealthSaveData : SaveRecord<HealthSaveData> {
    FIELDS(HealthSaveData, HealthData)
    std::vector<HealthSave> HealthData;
};

struct Disease {
    FIELDS(Disease, Id, SettingsId, LostEffects, YearsToDeathSkipped, DeathChanceGrowth, IsBeingCured)
    std::string Id, SettingsId;
    std::vector<DiseaseEffects> LostEffects;
    std::int32_t YearsToDeathSkipped = 0, DeathChanceGrowth = 0;
    bool IsBeingCured = false; ///< the cure was paid for, and the save came before it took effect
};
/// Of the character only.
struct DiseaseSaveData : SaveRecord<DiseaseSaveData> {
    // The vector below spells out Save::Disease, since the member named Disease would otherwise
    // clash with the type it uses.
    FIELDS(DiseaseSaveData, Disease)
    std::vector<Save::Disease> Disease;
};

// Only who is to die; the cause is kept apart, in the HealthSave row with the same PersonId.
struct KillRequestSave {
    FIELDS(KillRequestSave, PersonId)
    std::string PersonId;
};
struct KillRequestSaveData : SaveRecord<KillRequestSaveData> {
    FIELDS(KillRequestSaveData, KillRequestData)
    std::vector<KillRequestSave> KillRequestData;
};

struct DrugAddictionSave {
    FIELDS(DrugAddictionSave, PersonId, AddictionProgress)
    std::string PersonId;
    float AddictionProgress = 0;
};
struct DrugAddictionSaveData : SaveRecord<DrugAddictionSaveData> {
    FIELDS(DrugAddictionSaveData, DrugAddictionSaves)
    std::vector<DrugAddictionSave> DrugAddictionSaves;
};

struct SexualAddictionSave {
    FIELDS(SexualAddictionSave, PersonId, SexualAddictionComponent)
    std::string PersonId;
    // The whole component is stored, so changing its fields changes the save as well. Drug
    // addiction above stores just its progress.
    Components::SexualAddictionComponent SexualAddictionComponent;
};
struct SexualAddictionSaveData : SaveRecord<SexualAddictionSaveData> {
    FIELDS(SexualAddictionSaveData, SexualAddictionSaves)
    std::vector<SexualAddictionSave> SexualAddictionSaves;
};

struct AlcoholAddictionSave {
    FIELDS(AlcoholAddictionSave, PersonId, AlcoholAddictionComponent)
    std::string PersonId;
    Components::AlcoholAddictionComponent AlcoholAddictionComponent;
};
struct AlcoholAddictionSaveData : SaveRecord<AlcoholAddictionSaveData> {
    FIELDS(AlcoholAddictionSaveData, AlcoholAddictionSave)
    std::vector<Save::AlcoholAddictionSave> AlcoholAddictionSave;
};

} // namespace Save
