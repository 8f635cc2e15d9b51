#include "game/save/ModifierSaveData.h"

#include "game/model/PersonComponents.h"
#include "game/save/SaveCatalog.h"

namespace {

using namespace Components;

class SetSaveDataParameterModifier : public SaveSetter<Save::ParameterModifierSaveData> {
    ecs::Filter<ecs::Inc<ParametersComponent, ParameterModifierComponent>> _owners{this};

    void Fill(Save::ParameterModifierSaveData& record) override {
        for (ecs::Entity entity : _owners) {
            const auto& owner = entity.At<ParametersComponent>().ParametersOwner;
            if (!owner) continue;
            Save::ParameterModifierSave& save = record.ParameterModifiers.emplace_back();
            save.PersonId = owner->Id;
            for (const auto& modifier : entity.At<ParameterModifierComponent>().ParameterModifiers)
                save.ParameterModifiers.push_back(*modifier);
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataParameterModifier);

} // namespace
