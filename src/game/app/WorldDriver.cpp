/*
 * Owns the world and its systems from start to end and passes the application's notices on to
 * them. InitSystems() builds the groups over a new world, injects the shared objects and then
 * calls Init; DestroySystems() takes this down again. OnUpdate() runs the root group, while
 * notices go through Tell(), which posts an event and runs the save group at once. While
 * _errorOccured is set, neither of these runs takes place.
 */
#include "game/app/WorldDriver.h"

#include "engine/Log.h"
#include "game/dating/model/Events.h"
#include "game/dating/net/Network.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveNow.h"
#include "game/services/analytics/Logger.h"
#include "game/ui/kit/pool/TemplateInstancesProvider.h"
#include "game/ui/popups/PopupViewManager.h"

namespace {

/// The memory of all lives; it stays while worlds come and go.
struct Lasting {
    std::shared_ptr<PermanentTracker> Tracker = std::make_shared<PermanentTracker>();
};

void LogNotice(const std::string& what, bool state) {
    Analytics::Logger::LogMessage("Application " + what + " changed to " + (state ? "True" : "False"),
                                  LogVisibility::Build);
}

} // namespace

WorldDriver::~WorldDriver() {
    DestroySystems();
    TemplateInstancesProvider::ClearPool();
}

void WorldDriver::OnStart() {
    // The module is created once and injected into each new world, so RestartSystems() keeps the
    // same object.
    _worldDateModule = std::make_shared<WorldDateModule>();
    InitSystems();
    // Subscribed here and not in InitSystems(), so a restart does not add a second subscription.
    // Tell() uses whichever world is current when the message comes.
    EventSystem::Subscribe<Messages::SaveNow>(this, [this](auto) { Tell(Components::SaveDataRequest{}); });
}

void WorldDriver::InitSystems() {
    _world = std::make_unique<ecs::World>();
    _systems = BuildSystems(*_world);
    _systems.Root->Inject(_worldDateModule);
    _systems.Root->Inject(engine::Single<SaveDataManager>().shared_from_this());
    _systems.Root->Inject(PopupViewManager::Shared());
    // Each world gets a new Tracker, while the PermanentTracker on the next line is the same
    // object for all of them.
    _systems.Root->Inject(std::make_shared<Tracker>());
    _systems.Root->Inject(engine::Single<Lasting>().Tracker);
    _systems.Root->Init();
}

void WorldDriver::DestroySystems() {
    // Lets the destructor follow an earlier DestroySystems() without taking anything down twice.
    if (!_systems.Root) return;
    _systems.Root->Destroy();
    // The groups were built over the world, so they are released before it.
    _systems = {};
    _world.reset();
    DatingSim::Network::OnSceneChanged();
}

void WorldDriver::RestartSystems() {
    DestroySystems();
    InitSystems();
}

void WorldDriver::OnUpdate() {
    if (_errorOccured) return;
    // Without a root the error is logged once and not in every frame, because the exchange clears
    // _systemDebug.
    if (_systems.Root)
        _systems.Root->Run();
    else if (std::exchange(_systemDebug, false))
        engine::LogError("_systems is null");
}

template<class Notice> void WorldDriver::Tell(Notice notice) {
    if (_world) _world->Post(notice);
    // The save has to be taken before the system goes on, and never from within a run.
    if (!_errorOccured && _systems.SaveDataSystems) _systems.SaveDataSystems->Run();
}

void WorldDriver::OnFocus(bool hasFocus) {
    LogNotice("focus", hasFocus);
    EventSystem::Send(DatingSim::DatingSim_AppFocusChangedEvent{hasFocus});
    Tell(Components::Focus{hasFocus});
    if (!_errorOccured && _systems.InGameTime) _systems.InGameTime->Enable("InGameTimeSystem", true);
}

void WorldDriver::OnPause(bool isPaused) {
    LogNotice("pause state", isPaused);
    Tell(Components::Pause{isPaused});
    if (!_errorOccured && _systems.InGameTime) _systems.InGameTime->Enable("InGameTimeSystem", false);
}

void WorldDriver::OnQuit() { Tell(Components::Quit{}); }
