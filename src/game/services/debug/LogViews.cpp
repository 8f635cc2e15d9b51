/*
 * Gathers log output and puts it on the screen. RecentLog stores lines as they are logged and
 * counts them in Written; ConsoleOverlay compares that count with its own on update and rebuilds
 * its text when they differ. ScreenLogger does not use RecentLog but listens for exceptions itself
 * while enabled.
 */
#include "game/services/debug/LogViews.h"

#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"
#include "game/model/CommonSettings.h"

#include <ranges>
#include <sstream>

RecentLog::RecentLog() {
    _listening = engine::Single<engine::Log>().Listen([this](std::string_view text, std::string_view, engine::LogType) {
        std::istringstream message{std::string(text)};
        // Written keeps rising after old lines are dropped, when the size of Lines stands still at
        // Limit and could no longer show that something new came. "a\nb" counts as two lines.
        for (std::string line; std::getline(message, line); ++Written) Lines.push_back(line);
        while (Lines.size() > Limit) Lines.pop_front();
    });
}

ConsoleOverlay::ConsoleOverlay() { _open.On = true; }

void ConsoleOverlay::OnUpdate() {
    // The check of the delta keeps the division below from dividing by zero. A frame of 0.016 s
    // gives 62.5, shown as 62.
    if (const auto& clock = engine::Single<engine::Clock>();
        clock.RealSeconds() >= _nextReading && clock.RealDelta() > 0) {
        _nextReading = clock.RealSeconds() + 0.5;
        _frameRate = "FPS: " + std::to_string(static_cast<int>(1 / clock.RealDelta()));
    }
    const RecentLog& log = engine::Single<RecentLog>();
    // While folded, _shown is not touched, so unfolding catches up. Starting at -1, it differs
    // from a count of 0 too.
    if (!_open.On || std::exchange(_shown, log.Written) == log.Written) return;
    std::string text;
    for (const std::string& line : log.Lines) text += line + "\n";
    _lines = text;
}

void ScreenLogger::OnEnable() {
    _listening =
        engine::Single<engine::Log>().Listen([this](std::string_view, std::string_view stack, engine::LogType type) {
            if (type != engine::LogType::Exception) return;
            _entries.push_back("\n" + std::string(stack));
            Refresh();
        });
}

void ScreenLogger::OnUpdate() {
    _time += engine::Single<engine::Clock>().Delta();
    if (_time < 8) return;
    if (!_entries.empty()) _entries.pop_back();
    Refresh();
}

void ScreenLogger::Refresh() {
    std::string text;
    for (const std::string& entry : _entries) text = entry + text;
    _text = text;
    // A new exception also restarts the wait, for the entries already shown as well.
    _time = 0;
}

void InitializeLogViews() {
    const auto& settings = SettingsProvider::Get<CommonSettings>();
    if (!settings.DebugKey.empty()) engine::Single<RecentLog>();
    ui::Element& lasting = engine::Single<ui::Stage>().Lasting();
    if (settings.LogsVisibility >= LogVisibility::DebugBuild && !lasting.FindOf<ScreenLogger>())
        lasting.Add<ScreenLogger>();
}
