/*
 * Copies the parameter modifiers and boosters found on entities into their save records, with one
 * registered setter for each record. Both Fill methods append to the record and do not clear it
 * first.
 */
#include "game/save/ModifierSaveData.h"

#include "game/model/parameters/ParameterBoost.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

namespace {

using namespace Components;

class SetSaveDataParameterModifier : public SaveSetter<Save::ParameterModifierSaveData> {
    ecs::Filter<ecs::Inc<ParametersComponent, ParameterModifierComponent>> _owners{this};

    void Fill(Save::ParameterModifierSaveData& record) override {
        for (ecs::Entity entity : _owners) {
            const auto& owner = entity.At<ParametersComponent>().ParametersOwner;
            // An entity without an owner has no id to be saved under and gets no entry. An owner
            // whose modifier list is empty still gets one, with an empty list.
            if (!owner) continue;
            Save::ParameterModifierSave& save = record.ParameterModifiers.emplace_back();
            save.PersonId = owner->Id;
            for (const auto& modifier : entity.At<ParameterModifierComponent>().ParameterModifiers)
                save.ParameterModifiers.push_back(*modifier);
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataParameterModifier);

class SetSaveDataBooster : public SaveSetter<Save::BoosterSaveData> {
    ecs::Filter<ecs::Inc<ParameterBoostComponent>> _boosters{this};

    void Fill(Save::BoosterSaveData& record) override {
        for (ecs::Entity entity : _boosters) {
            const auto& booster = entity.At<ParameterBoostComponent>();
            // YearsToNextView goes into the field called YearsToNextBoostView.
            record.Boosters.push_back({booster.Type, booster.LastView, booster.YearsToNextView, booster.IsActive});
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataBooster);

} // namespace
