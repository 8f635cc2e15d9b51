/*
 * Carries the escapee state through a save: the setter writes each component with its person's id,
 * and the creation system puts it back on the person with that id. Restore only adds to people who
 * already exist, so they have to be created before it runs.
 */
#include "game/crime/prison/Sentence.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/person/FindPerson.h"
#include "game/save/PersonSetter.h"

using namespace Components;

namespace Save {

struct PrisonEscapeSave {
    FIELDS(PrisonEscapeSave, PersonId, EscapeeComponent)
    std::string PersonId;
    // The member is named like its type, hence the qualified name.
    Components::EscapeeComponent EscapeeComponent;
};
struct PrisonEscapeSaveData : SaveRecord<PrisonEscapeSaveData> {
    FIELDS(PrisonEscapeSaveData, Escapees)
    std::vector<PrisonEscapeSave> Escapees;
};

} // namespace Save

namespace {

class SetSaveDataPrisonEscape : public PersonSetter<Save::PrisonEscapeSaveData, EscapeeComponent> {
    void Add(Save::PrisonEscapeSaveData& record, const std::string& id, const EscapeeComponent& escapee) override {
        record.Escapees.push_back({id, escapee});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataPrisonEscape);

class EscapeeCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<PersonComponent>> _people{this};

    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        auto* record = saved.Get<Save::PrisonEscapeSaveData>();
        // A save without this record leaves everybody as they are.
        if (!record) return;
        // An id that matches nobody is skipped, and the rest are still restored.
        for (const Save::PrisonEscapeSave& save : record->Escapees)
            if (ecs::Entity person = FindPerson(_people, save.PersonId)) person.Put(save.EscapeeComponent);
    }
};
REGISTER_SYSTEM(EscapeeCreationSystem);

} // namespace
