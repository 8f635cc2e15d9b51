#include "engine/Runtime.h"
#include "engine/time/Routine.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "engine/ui/Stage.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/app/GameScene.h"
#include "game/app/Pipeline.h"
#include "game/app/WorldDriver.h"
#include "game/services/InGameTimer.h"
#include "game/ui/facade/Model.h"

namespace {

/// Drives the island's world, as `GameProcessingEcs` does a life's. The two never stand at the same time.
class AdventureProcessingEcs : public WorldDriver {
    Pipeline::Built BuildSystems(ecs::World& world) override {
        return Pipeline::Build(
            world, {{"Vitora.Model", Vitora::Model::Shared()}, {"AdventureModel", Adventure::AdventureModel::Shared()}},
            {}, Pipeline::IslandRows());
    }
};

/// Where the island is played.
class AdventureScene : public PlayScene {
public:
    AdventureScene() : PlayScene(InGameTimer::GameType::Adventure) { Add<AdventureProcessingEcs>(); }
};
REGISTER_SCENE(AdventureScene, "AdventureScene");

/// The flight there. The life's world is gone before the island's is made.
class AdventureLoadingScene : public ui::View {
    ui::Text _text{this, "text"};

    void OnStart() override {
        _text = Adventure::IslandText("loading");
        Start(Fly());
    }

    static engine::Routine Fly() {
        co_await engine::Seconds(1.2);
        engine::Single<ui::Stage>().Load("AdventureScene");
    }
};
REGISTER_SCENE(AdventureLoadingScene, "AdventureLoadingScene");

} // namespace
