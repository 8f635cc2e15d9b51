/*
 * Keeps one entity for each location of a world: a new world gets a single generated one, a loaded
 * world one for each saved record, rebuilt from id, country and city. The generators of characters
 * and organisations search for these entities by world id.
 */
#include "game/model/creation/CreationSystem.h"
#include "game/model/creation/WorldGenerator.h"
#include "game/save/OrganizationSaveData.h"

using namespace Components;

namespace {

class LocationCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<LocationComponent>> _locations{this};

    void Generate(const std::string& worldId) override {
        Home().Post(LocationComponent{worldId, WorldGenerator::GenerateLocationData()});
    }
    void Restore(const std::string& worldId, const SaveDataLoaded& saved) override {
        // A save without location data yields null and restores nothing.
        if (auto* record = saved.Get<Save::LocationsSaveData>())
            for (const Save::Location& save : record->Locations)
                Home().Post(LocationComponent{worldId, std::make_shared<Location>(save.Id, save.Country, save.City)});
    }
    void Clear(const std::string& worldId) override { DestroyOf<LocationComponent>(_locations, worldId); }
};
REGISTER_SYSTEM(LocationCreationSystem);

} // namespace
