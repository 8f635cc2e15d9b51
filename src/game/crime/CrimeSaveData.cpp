/*
 * Flattens the crime histories of all persons into one list for the save. Each entry carries its
 * owner's id, as the list itself is not grouped.
 */
#include "game/crime/CrimeSaveData.h"

#include "game/model/person/PersonComponents.h"
#include "game/save/SaveCatalog.h"

namespace {

using namespace Components;

class SetSaveDataCrime : public SaveSetter<Save::CrimeSaveData> {
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};

    void Fill(Save::CrimeSaveData& record) override {
        // Entities without a person and empty entries of a history are passed over.
        for (ecs::Entity entity : _persons)
            if (const auto& person = entity.At<PersonComponent>().Person)
                for (const auto& crime : person->CrimeHistoryList)
                    if (crime)
                        record.CrimesSaves.push_back({person->Id, crime->Id, crime->CrimeType, crime->WorldDate,
                                                      crime->CrimeInfo, crime->Resolved()});
    }
};
REGISTER_SAVE_SETTER(SetSaveDataCrime);

} // namespace
