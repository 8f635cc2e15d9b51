#include "engine/ui/Stage.h"
#include "game/app/config/ServerConfigLoading.h"
#include "game/app/loading/LoadingBarController.h"
#include "game/app/loading/LoadingTextAnimation.h"
#include "game/app/loading/StartupOperations.h"

namespace {

/// Gets everything ready, one after the other, and leads into the game.
class LoadingScene : public ui::View {
    LoadingBarController _bar{this, "bar"};
    LoadingTextAnimation _text{this, "text", LocalizedText{"app/LoadingTextAnimation"}};
    LoadingOperationsPack _operations{LoadingOperationsPack::ExecutionMethod::Sequently};

    void OnStart() override {
        _operations.Add<LocalizationSettingsInitializationOperation>();
        _operations.Add<LocalizationProviderInitializationOperation>([this] { _text.InitText(); });
        _operations.Add<ServerConfigLoading>();
        _operations.Add<WaitTimeOperation>();
        auto& game = _operations.Add<SceneLoadingOperation>("GameScene", false);
        _bar.Follow(_operations, [&game] { game.ActivateScene(); });
    }
};
REGISTER_SCENE(LoadingScene, "LoadingScene");

} // namespace
