#include "engine/platform/Secrets.h"
#include "engine/ui/Stage.h"
#include "game/app/Pipeline.h"
#include "game/app/dating/DatingLoading.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/net/Network.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/profile/DatingSimLocalStorage.h"
#include "game/dating/shell/save/DatingSimSaveData.h"
#include "game/dating/shell/views/DatingSimButton.h"
#include "game/dating/shell/views/NoInternetConnectionPopupView.h"
#include "game/dating/shell/views/TutorialPopupView.h"
#include "game/dating/views/shell/DatingFrame.h"
#include "game/model/WorldDateModule.h"
#include "game/save/SaveDataManager.h"
#include "game/services/InGameTimer.h"
#include "game/ui/facade/CrossSceneInfo.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/pool/TemplateInstancesProvider.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/PopupViewManager.h"

namespace DatingSim {
namespace {

/// The scene of the app: its world, its screens, and what lies above them. The life is never saved from here, for the
/// calendar of this world stands at zero.
class DatingSimStarter : public ui::View, public EventListener {
    /// How long what is on its way to the server may hold up the exit, and how long a start may stand still.
    static constexpr double PatienceSeconds = 2;

    DatingFrame _frame{this, "frame"};
    ui::Element _overlays{this, "overlays"};
    LoadingScreen* _loadingScreen = nullptr;

    std::unique_ptr<ecs::World> _world;
    std::shared_ptr<ecs::Group> _systems;
    bool _isStarted = false, _isLeaving = false;

public:
    DatingSimStarter() {
        _overlays.Add<PopupLayer>();
        _overlays.Add<TutorialPopupView>();
        _loadingScreen = &_overlays.Add<LoadingScreen>();
        _overlays.Add<NoInternetConnectionPopupView>();

        EventSystem::Subscribe<DatingSim_CandidatePreLoadedEvent>(this, &DatingSimStarter::StartNavigation);
        EventSystem::Subscribe<DatingSim_CandidateShowEvent>(this, &DatingSimStarter::StartNavigation);
        EventSystem::Subscribe<DatingSim_NoCandidatesLeftEvent>(this, &DatingSimStarter::StartNavigation);
        EventSystem::Subscribe<DatingSim_ExitEvent>(this, &DatingSimStarter::Exit);
    }

    ~DatingSimStarter() override {
        TemplateInstancesProvider::ClearPool();
        if (_systems) _systems->Destroy();
        _systems.reset();
        _world.reset();
        Network::OnSceneChanged();
    }

private:
    void OnStart() override {
        const auto& life = DatingSimLocalStorage::Instance();
        if (life.GameCharacter && !IsAdultAge(life.Age)) return Exit();

        _world = std::make_unique<ecs::World>();
        _systems = Pipeline::BuildGroups(
                       Pipeline::DatingRows(), *_world,
                       {{"Vitora.Model", Vitora::Model::Shared()}, {"DatingSimModel", DatingSimModel::Shared()}})
                       .at("Root");
        _systems->Inject(PopupViewManager::Shared());
        _systems->Inject(std::make_shared<UsersCacher>());
        _systems->Inject(std::make_shared<FameCounter>());
        _systems->Inject(std::make_shared<SceneLoadingScreen>(*_loadingScreen));
        _systems->Inject(std::make_shared<WorldDateModule>());
        _systems->Init();
        EventSystem::Send<DatingSim_LocalizationLoadedEvent>();
        Start(WatchTheStart());
    }

    void OnUpdate() override {
        if (_systems) _systems->Run();
    }
    void OnFocus(bool hasFocus) override { EventSystem::Send(DatingSim_AppFocusChangedEvent{hasFocus}); }
    void OnQuit() override {
        EventSystem::Send<DatingSim_SaveNowEvent>();
        engine::Single<SaveDataManager>().SaveCommonData();
    }
    void OnEnable() override {
        if (auto* timer = InGameTimer::Instance()) timer->ActivateCounter(InGameTimer::GameType::Dating);
    }
    void OnDisable() override {
        if (auto* timer = InGameTimer::Instance()) timer->DeactivateCounter(InGameTimer::GameType::Dating);
    }

    void StartNavigation() {
        if (!std::exchange(_isStarted, true)) Start(ShowScreens());
    }

    /// Candidates from the local save can be there before the login is. Never within a run, which would drop the
    /// request unseen.
    engine::Routine ShowScreens() {
        do co_await engine::NextFrame();
        while (!DatingSimModel::Instance().GetPlayerEntity().Has<UserInfoComponent>());
        co_await engine::NextFrame();
        _world->Post(Components::NavigationActivateBlock{NavigationBlockType::DatingSim});
        _frame.Open();
        _loadingScreen->Hide();
    }

    /// When nothing is asked any more and there is still no card, none will come.
    engine::Routine WatchTheStart() {
        for (double still = 0; still < PatienceSeconds;) {
            co_await engine::NextFrame();
            if (!_loadingScreen->Active) co_return;
            const bool waits = engine::Single<engine::Http>().IsBusy() ||
                               engine::Single<engine::Secrets>().Status() == engine::Secrets::State::Reading;
            still = waits ? 0 : still + engine::Single<engine::Clock>().RealDelta();
        }
        EventSystem::Send<Messages::DatingSim_ConnectionLostEvent>();
    }

    void Exit() {
        if (!std::exchange(_isLeaving, true)) Start(Leave());
    }

    engine::Routine Leave() {
        auto& stage = engine::Single<ui::Stage>();
        const auto& clock = engine::Single<engine::Clock>();
        ++stage.Blocked;
        const double end = clock.RealSeconds() + PatienceSeconds;
        // A choice becomes a request in the next run, and an answer is taken in by the run after it.
        do co_await engine::NextFrame();
        while (Network::IsPosting() && clock.RealSeconds() < end);
        co_await engine::NextFrame();

        OnQuit();
        AnalyticsManager::Instance().RegisterDatingSimEndSession();
        CrossSceneInfo::Instance().SceneInfo[reflect::NameOf(CrossSceneInfo::InfoType::SkipStartScreen)] = true;
        stage.Load("LoadingScene");
    }
};
REGISTER_SCENE(DatingSimStarter, SceneName);

} // namespace
} // namespace DatingSim
