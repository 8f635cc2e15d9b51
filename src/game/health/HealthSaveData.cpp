/*
 * Copies the health state of people into save records, with one separately registered setter for
 * each kind of record. Those built on PersonSetter are handed a person's id and one component and
 * append an entry for them. Diseases are kept in a list on the Character and not in a component of
 * their own, so their setter walks the characters itself.
 */
#include "game/health/HealthSaveData.h"

#include "game/health/diseases/Diseases.h"
#include "game/save/PersonSetter.h"

namespace {

using namespace Components;

class SetSaveDataHealth : public PersonSetter<Save::HealthSaveData, HealthComponent> {
    void Add(Save::HealthSaveData& record, const std::string& id, const HealthComponent& health) override {
        // The cause is written only while UseDeathText is set; leftover words that no notice would
        // use are saved as an empty text.
        record.HealthData.push_back({id, health.DeathType, health.UseDeathText ? health.CauseDeathText : ""});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataHealth);

class SetSaveDataKillRequest : public PersonSetter<Save::KillRequestSaveData, KillRequest> {
    void Add(Save::KillRequestSaveData& record, const std::string& id, const KillRequest&) override {
        // KillRequest has no fields, so the id alone says everything: being listed is the request.
        record.KillRequestData.push_back({id});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataKillRequest);

class SetSaveDataDrugAddiction : public PersonSetter<Save::DrugAddictionSaveData, DrugAddictionComponent> {
    void Add(Save::DrugAddictionSaveData& record, const std::string& id,
             const DrugAddictionComponent& addiction) override {
        record.DrugAddictionSaves.push_back({id, addiction.AddictionProgress});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataDrugAddiction);

class SetSaveDataSexualAddiction : public PersonSetter<Save::SexualAddictionSaveData, SexualAddictionComponent> {
    void Add(Save::SexualAddictionSaveData& record, const std::string& id,
             const SexualAddictionComponent& own) override {
        // Takes the whole component, so the level and HasAddiction are saved together.
        record.SexualAddictionSaves.push_back({id, own});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataSexualAddiction);

class SetSaveDataAlcoholAddiction : public PersonSetter<Save::AlcoholAddictionSaveData, AlcoholAddictionComponent> {
    void Add(Save::AlcoholAddictionSaveData& record, const std::string& id,
             const AlcoholAddictionComponent& own) override {
        record.AlcoholAddictionSave.push_back({id, own});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataAlcoholAddiction);

class SetSaveDataDisease : public SaveSetter<Save::DiseaseSaveData> {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

    void Fill(Save::DiseaseSaveData& record) override {
        // An entity whose Character is null is skipped. Each disease gets its own entry, and
        // whether it is being cured is worked out at the moment of saving.
        for (ecs::Entity entity : _characters)
            if (const auto& character = entity.At<CharacterComponent>().Character)
                for (const auto& disease : character->CurrentDiseases)
                    record.Disease.push_back({disease->Id, disease->SettingsId, disease->LostEffects,
                                              disease->YearsToDeathSkipped, disease->DeathChanceGrowth,
                                              Diseases::IsBeingCured(entity, disease)});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataDisease);

} // namespace
