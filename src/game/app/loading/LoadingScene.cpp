/*
 * Leads into GameScene through a chain of operations run one after the other, while a bar shows
 * how much is done. Texts come first, then configuration and services, then the catalog of remote
 * content, the story packs and the stories. When the download fails, the chain stays at that step
 * and a panel offers two ways on: to try again, or to leave out the packs that are not complete
 * and load this scene anew. That choice is kept outside the scene, so the next pass finds it.
 */
#include "engine/ui/Stage.h"
#include "game/app/config/ServerConfigLoading.h"
#include "game/app/content/ContentOperations.h"
#include "game/app/content/RemoteContent.h"
#include "game/app/loading/LoadingBarController.h"
#include "game/app/loading/LoadingTextAnimation.h"
#include "game/app/loading/ServiceOperations.h"
#include "game/app/loading/StartupOperations.h"
#include "game/model/CommonSettings.h"
#include "game/save/SaveDataManager.h"
#include "game/services/InGameTimer.h"
#include "game/services/debug/LogViews.h"
#include "game/services/notifications/PushNotificationProvider.h"
#include "game/ui/facade/CrossSceneInfo.h"

namespace {

/// The packs that the player has chosen to do without, for this run.
struct PacksLeftOut {
    std::set<std::string> Keys;
};

/// Wakes what lives through all scenes.
void InitializeLasting() {
    InGameTimer::Initialize();
    PushNotificationProvider::Initialize();
    InitializeLogViews();
}

/// Gets everything ready, one after the other, and leads into the game.
class LoadingScene : public ui::View {
    ui::Text _logo{this, "logo"};
    LoadingBarController _bar{this, "bar"};
    LoadingTextAnimation _text{this, "text", LocalizedText{"app/LoadingTextAnimation"}};
    /// Offers to try again when a download broke off.
    struct Trouble : ui::Element {
        using Element::Element;
        ui::Text Header{this, "header"}, Content{this, "content"};
        ui::Button Back{this, "back"}, Retry{this, "retry"};
    } _trouble{this, "trouble"};
    LoadingOperationsPack _operations{LoadingOperationsPack::ExecutionMethod::Sequently};

    // Handed to the download as a function, so the keys are gathered when it asks for them and not
    // while the chain is being put together, when the catalog step has yet to run.
    static std::vector<std::string> KeysOfStories() {
        std::vector<std::string> keys;
        for (const std::string& type : StoryPacks::Types())
            for (std::string& key : engine::Single<RemoteContent>().KeysWith(StoryPacks::LabelsOf(type)))
                if (!engine::Single<PacksLeftOut>().Keys.contains(key)) keys.push_back(std::move(key));
        return keys;
    }

    static void GoOnWithoutMissingPacks() {
        // A pack with nothing left to load stays in. Of two packs with 0 and 300 bytes to go, only
        // the second is left out, and KeysOfStories passes over it from then on.
        for (const std::string& key : KeysOfStories())
            if (engine::Single<RemoteContent>().BytesToLoad(key) > 0) engine::Single<PacksLeftOut>().Keys.insert(key);
        if (!engine::Single<SaveDataManager>().GetLifeDataList().empty())
            CrossSceneInfo::Instance().SceneInfo[reflect::NameOf(CrossSceneInfo::InfoType::SkipStartScreen)] = true;
        engine::Single<ui::Stage>().Load("LoadingScene");
    }

    void ShowTrouble(LoadingOperation& download, RemoteResourceLoadFailType failType) {
        _trouble.Header = LocalizationProvider::GetRandom("no_internet_connection");
        _trouble.Content = LocalizationProvider::GetRandom("check_internet_connection");
        _trouble.Back.Text = LocalizationProvider::GetRandom("back");
        _trouble.Back.OnClick = &GoOnWithoutMissingPacks;
        _trouble.Retry.Text = LocalizationProvider::GetRandom("retry");
        _trouble.Retry.OnClick = [this, &download, failType] {
            _trouble.Active = false;
            // The pack of operations is still waiting for the download to be done, so beginning
            // that one step again is enough to carry the whole chain on. Any other kind of failure
            // has the catalog loaded anew first.
            if (failType == RemoteResourceLoadFailType::RemoteResourceNotReachable) return download.Begin();
            // The answer may come when the scene is gone, and the download with it, so the
            // reference is checked before either is touched. The download begins again whatever
            // the answer says.
            engine::Single<RemoteContent>().LoadCatalog([scene = ui::Ref<ui::View>(this), &download](bool) {
                if (scene) download.Begin();
            });
        };
        _trouble.Active = true;
    }

    void OnStart() override {
        _trouble.Active = false;
        _operations.Add<LocalizationSettingsInitializationOperation>();
        _operations.Add<LocalizationProviderInitializationOperation>([this] { _text.InitText(); });
        _operations.Add<ServerConfigLoading>();
        _operations.Add<SdkInitializationOperation>();
        _operations.Add<AdsProviderInitializationOperation>();
        _operations.Add<RemoteCatalogLoadingOperation>();
        auto& download = _operations.Add<ContentDownloadingOperation>(&KeysOfStories);
        download.OnFail = [this, &download](RemoteResourceLoadFailType type) { ShowTrouble(download, type); };
        _operations.Add<StoriesLoadingOperation>();
        _operations.Add<WaitTimeOperation>(50); // for the bar to be seen
        _operations.Add<SingletonInitializationOperation>(&InitializeLasting);
        // Held back on purpose: its Begin finishes without changing the scene, so the bar can
        // reach its full width before the callback below lets the scene load.
        auto& game = _operations.Add<SceneLoadingOperation>("GameScene", false);
        _bar.Follow(_operations, [&game] { game.ActivateScene(); });
    }

public:
    /// The name stays where it is, however long the first of the work takes.
    LoadingScene() { _logo = SettingsProvider::Get<CommonSettings>().SplashscreenLogo; }
};
REGISTER_SCENE(LoadingScene, "LoadingScene");

} // namespace
