#include "game/model/creation/CreationSystem.h"
#include "game/model/creation/WorldGenerator.h"

using namespace Components;

namespace {

class LocationCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<LocationComponent>> _locations{this};

    void Generate(const std::string& worldId) override {
        Home().Post(LocationComponent{worldId, WorldGenerator::GenerateLocationData()});
    }
    void Clear(const std::string& worldId) override { DestroyOf<LocationComponent>(_locations, worldId); }
};
REGISTER_SYSTEM(LocationCreationSystem);

} // namespace
