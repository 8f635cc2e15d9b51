#include "game/crime/prison/Sentence.h"
#include "game/life/creation/CreationSystem.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

using namespace Components;

namespace Save {

struct PrisonEscapeSave {
    FIELDS(PrisonEscapeSave, PersonId, EscapeeComponent)
    std::string PersonId;
    Components::EscapeeComponent EscapeeComponent;
};
struct PrisonEscapeSaveData : SaveRecord<PrisonEscapeSaveData> {
    FIELDS(PrisonEscapeSaveData, Escapees)
    std::vector<PrisonEscapeSave> Escapees;
};

} // namespace Save

namespace {

class SetSaveDataPrisonEscape : public SaveSetter<Save::PrisonEscapeSaveData> {
    ecs::Filter<ecs::Inc<PersonComponent, EscapeeComponent>> _escapees{this};

    void Fill(Save::PrisonEscapeSaveData& record) override {
        for (ecs::Entity escapee : _escapees)
            record.Escapees.push_back({escapee.At<PersonComponent>().Person->Id, escapee.At<EscapeeComponent>()});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataPrisonEscape);

class EscapeeCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<PersonComponent>> _people{this};

    void Restore(const std::string&, const SaveDataLoaded& saved) override {
        auto* record = saved.Get<Save::PrisonEscapeSaveData>();
        if (!record) return;
        for (const Save::PrisonEscapeSave& save : record->Escapees)
            for (ecs::Entity person : _people)
                if (person.At<PersonComponent>().Person->Id == save.PersonId) person.Put(save.EscapeeComponent);
    }
};
REGISTER_SYSTEM(EscapeeCreationSystem);

} // namespace
