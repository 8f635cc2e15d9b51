#include "game/app/GameProcessingEcs.h"

#include "engine/Log.h"
#include "engine/platform/Preferences.h"
#include "game/app/Application.h"
#include "game/app/Model.h"
#include "game/model/Tracker.h"
#include "game/save/SaveDataManager.h"
#include "game/ui/popups/PopupViewManager.h"

#include <cstdio>

using engine::Clock;

namespace {

/// Month, day and year, and the time of day: read the same in every language.
std::string WriteMoment(Clock::Moment moment) {
    auto day = std::chrono::floor<std::chrono::days>(moment);
    std::chrono::year_month_day date(day);
    std::chrono::hh_mm_ss time(std::chrono::floor<std::chrono::seconds>(moment - day));
    char text[64];
    std::snprintf(text, sizeof text, "%02u/%02u/%04d %02d:%02d:%02d", unsigned(date.month()), unsigned(date.day()),
                  int(date.year()), int(time.hours().count()), int(time.minutes().count()),
                  int(time.seconds().count()));
    return text;
}

Clock::Moment ReadMoment(const std::string& text) {
    unsigned month = 0, day = 0;
    int year = 0, hours = 0, minutes = 0, seconds = 0;
    if (std::sscanf(text.c_str(), "%2u/%2u/%4d %2d:%2d:%2d", &month, &day, &year, &hours, &minutes, &seconds) != 6)
        return {};
    std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (!date.ok()) return {};
    return std::chrono::sys_days(date) + std::chrono::hours(hours) + std::chrono::minutes(minutes) +
           std::chrono::seconds(seconds);
}

/// The memory of all lives; it stays while worlds come and go.
struct Lasting {
    std::shared_ptr<PermanentTracker> Tracker = std::make_shared<PermanentTracker>();
};

} // namespace

GameProcessingEcs::GameProcessingEcs() {
    auto& kept = engine::Single<engine::Preferences>();
    auto& firstLaunch = Vitora::Application::FirstLaunchDate();
    if (kept.Has("is_first_launch_date")) {
        firstLaunch = ReadMoment(kept.GetText("is_first_launch_date"));
    } else {
        firstLaunch = std::chrono::floor<std::chrono::seconds>(engine::Single<Clock>().LocalNow());
        kept.Set("is_first_launch_date", WriteMoment(firstLaunch));
    }
    kept.Set("previous_session_version", kept.GetText("last_session_version"));
    kept.Set("last_session_version", Vitora::Application::AppVersion().ToString());
}

GameProcessingEcs::~GameProcessingEcs() { DestroySystems(); }

void GameProcessingEcs::OnStart() {
    _worldDateModule = std::make_shared<WorldDateModule>();
    InitSystems();
}

void GameProcessingEcs::InitSystems() {
    _world = std::make_unique<ecs::World>();
    std::vector<std::string> empty;
    if (!Vitora::Application::IsGangsEnabled()) empty.push_back("GangsSystems");
    _systems = Pipeline::Build(*_world, {{"Vitora.Model", Vitora::Model::Shared()}}, empty);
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
    if (!_errorOccured && _systems.InGameTime) _systems.InGameTime->Enable("InGameTimeSystem", true);
}

void GameProcessingEcs::OnPause(bool isPaused) {
    Tell(Components::Pause{isPaused});
    if (!_errorOccured && _systems.InGameTime) _systems.InGameTime->Enable("InGameTimeSystem", false);
}

void GameProcessingEcs::OnQuit() { Tell(Components::Quit{}); }
