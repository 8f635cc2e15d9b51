/*
 * Keeps the play time of the current life, first taking over a loaded value or starting a new
 * world at zero, then adding the real time of this run. It writes straight into the shared
 * InGameTime.
 */
#include "game/services/InGameTimeSystem.h"

#include "engine/ecs/Catalog.h"
#include "engine/time/Clock.h"
#include "game/model/WorldEvents.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/LifeSaveData.h"
#include "game/save/SaveEvents.h"
#include "game/ui/navigation/NavigationBlock.h"

using namespace Components;

namespace {

class InGameTimeSystem : public ecs::System {
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _saveDataLoaded{this};
    ecs::Filter<ecs::Inc<NewWorldCreated>> _newWorldCreated{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _navigation{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

public:
    void Run() override {
        float& time = InGameTime::Current();
        for (ecs::Entity entity : _saveDataLoaded)
            if (auto* life = entity.At<SaveDataLoaded>().Get<Save::LifeSaveData>()) time = life->InGameTime;
        if (!_newWorldCreated.Empty()) time = 0;
        // With no active block the loop below would find no objection, and time would run.
        if (_navigation.Empty()) return;
        for (ecs::Entity entity : _navigation)
            if (entity.At<BlockComponent>().Block->Type != NavigationBlockType::Main) return;
        // Multiplied by the number of characters: half a second adds 0.5 with one and nothing with
        // none.
        time +=
            static_cast<float>(engine::Single<engine::Clock>().RealDelta()) * static_cast<float>(_characters.Count());
    }
};
REGISTER_SYSTEM(InGameTimeSystem);

} // namespace
