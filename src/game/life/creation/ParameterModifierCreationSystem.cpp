/*
 * After a load, matches each owner of parameters with the saved modifiers by person id and puts a
 * rebuilt component on the entity. Owners are looked up while the load event is there, so they
 * must exist by then; a saved entry whose person isn't found is passed over.
 */
#include "engine/ecs/Catalog.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/ModifierSaveData.h"
#include "game/save/SaveEvents.h"

using namespace Components;

namespace {

/// Gives everybody back what changes them for a time. Stands behind all who make people and animals.
class ParameterModifierCreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};
    ecs::Filter<ecs::Inc<ParametersComponent>> _owners{this};

public:
    void Run() override {
        for (ecs::Entity event : _loaded) {
            auto* saved = event.At<SaveDataLoaded>().Get<Save::ParameterModifierSaveData>();
            if (!saved) continue;
            for (ecs::Entity owner : _owners)
                for (const Save::ParameterModifierSave& save : saved->ParameterModifiers)
                    if (save.PersonId == owner.At<ParametersComponent>().ParametersOwner->Id) {
                        ParameterModifierComponent restored;
                        // Each modifier becomes a new object, so replacing its values later
                        // doesn't reach the loaded record.
                        for (const ParameterModifier& modifier : save.ParameterModifiers)
                            restored.Add(std::make_shared<ParameterModifier>(modifier));
                        owner.Put(std::move(restored));
                        // The first entry with the person's id wins.
                        break;
                    }
        }
    }
};
REGISTER_SYSTEM(ParameterModifierCreationSystem);

} // namespace
