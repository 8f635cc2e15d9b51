#include "game/app/GameProcessingEcs.h"

#include "engine/Log.h"
#include "engine/platform/Preferences.h"
#include "game/dating/model/Events.h"
#include "game/dating/net/Network.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SavedTime.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/pool/TemplateInstancesProvider.h"
#include "game/ui/popups/PopupViewManager.h"

namespace {

/// The memory of all lives; it stays while worlds come and go.
struct Lasting {
    std::shared_ptr<PermanentTracker> Tracker = std::make_shared<PermanentTracker>();
};

} // namespace

GameProcessingEcs::GameProcessingEcs() {
    auto& kept = engine::Single<engine::Preferences>();
    if (!kept.Has("is_first_launch_date"))
        kept.Set("is_first_launch_date", SavedTime{engine::Single<engine::Clock>().LocalNow()}.ToText());
    kept.Set("previous_session_version", kept.GetText("last_session_version"));
    kept.Set("last_session_version", Vitora::Application::AppVersion().ToString());
}

GameProcessingEcs::~GameProcessingEcs() {
    DestroySystems();
    TemplateInstancesProvider::ClearPool();
}

void GameProcessingEcs::OnStart() {
    _worldDateModule = std::make_shared<WorldDateModule>();
    InitSystems();
}

void GameProcessingEcs::InitSystems() {
    _world = std::make_unique<ecs::World>();
    std::vector<std::string> empty;
    if (!Vitora::Application::IsGangsEnabled()) empty.push_back("GangsSystems");
    if (!Vitora::Application::IsDatingSimEnabled()) empty.push_back("DatingSimSystems");
    _systems = Pipeline::Build(
        *_world, {{"Vitora.Model", Vitora::Model::Shared()}, {"DatingSimModel", DatingSim::DatingSimModel::Shared()}},
        empty);
    _systems.Root->Inject(std::make_shared<DatingSim::UsersCacher>());
    _systems.Root->Inject(_worldDateModule);
    _systems.Root->Inject(engine::Single<SaveDataManager>().shared_from_this());
    _systems.Root->Inject(PopupViewManager::Shared());
    _systems.Root->Inject(std::make_shared<Tracker>());
    _systems.Root->Inject(engine::Single<Lasting>().Tracker);
    _systems.Root->Init();
}

void GameProcessingEcs::DestroySystems() {
    if (!_systems.Root) return;
    _systems.Root->Destroy();
    _systems = {};
    _world.reset();
    DatingSim::Network::OnSceneChanged();
}

void GameProcessingEcs::RestartSystems() {
    DestroySystems();
    InitSystems();
}

void GameProcessingEcs::OnUpdate() {
    if (_errorOccured) return;
    if (_systems.Root)
        _systems.Root->Run();
    else if (std::exchange(_systemDebug, false))
        engine::LogError("_systems is null");
}

template<class Notice> void GameProcessingEcs::Tell(Notice notice) {
    if (_world) _world->Post(notice);
    // The save has to be taken before the system goes on, and never from within a run.
    if (!_errorOccured && _systems.SaveDataSystems) _systems.SaveDataSystems->Run();
}

void GameProcessingEcs::OnFocus(bool hasFocus) {
    Tell(Components::Focus{hasFocus});
    EventSystem::Send(DatingSim::DatingSim_AppFocusChangedEvent{hasFocus});
    if (!_errorOccured && _systems.InGameTime) _systems.InGameTime->Enable("InGameTimeSystem", true);
}

void GameProcessingEcs::OnPause(bool isPaused) {
    Tell(Components::Pause{isPaused});
    if (!_errorOccured && _systems.InGameTime) _systems.InGameTime->Enable("InGameTimeSystem", false);
}

void GameProcessingEcs::OnQuit() { Tell(Components::Quit{}); }
