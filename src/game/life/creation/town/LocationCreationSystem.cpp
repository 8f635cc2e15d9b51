/*
 * Gives each world its locations: a new world gets one generated location, a loaded world gets one
 * for each saved entry under its old id, and clearing a world destroys those carrying its id.
 */
#include "game/career/OrganizationSaveData.h"
#include "game/life/creation/CreationSystem.h"
#include "game/life/generation/WorldGenerator.h"

using namespace Components;

namespace {

class LocationCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<LocationComponent>> _locations{this};

    void Generate(const std::string& worldId) override {
        Home().Post(LocationComponent{worldId, WorldGenerator::GenerateLocationData()});
    }
    void Restore(const std::string& worldId, const SaveDataLoaded& saved) override {
        // A save without this record leaves the world with no locations; nothing is generated
        // instead.
        if (auto* record = saved.Get<Save::LocationsSaveData>())
            for (const Save::Location& save : record->Locations)
                Home().Post(LocationComponent{worldId, std::make_shared<Location>(save.Id, save.Country, save.City)});
    }
    void Clear(const std::string& worldId) override { DestroyOf<LocationComponent>(_locations, worldId); }
};
REGISTER_SYSTEM(LocationCreationSystem);

} // namespace
