// The real program, telling `tools/bench` about itself, one "name value" a line. Then it ends.
//   measured            when its first frame is on the screen, and its memory at rest
//   measured --live     lives sixty years, so that the next start has a life to go on with
//   measured --go-on    when that life can be played, and what the untouched window then takes of a core

#include "app/Program.h"
#include "engine/time/Loop.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/services/ServerConfig.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/HeadlessGame.h"
#include "support/KeepOn.h"

#include <QCoreApplication>
#include <QQuickWindow>
#include <QTimer>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <string>

namespace {

void Tell(const char* name, double value = 0) { std::printf("%s %.2f\n", name, value), std::fflush(stdout); }

void TellMemory() {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("VmRSS:")) Tell("memory_mb", std::atof(line.c_str() + 6) / 1024);
}

void MeasureStart(QQuickWindow& window) {
    QObject::connect(
        &window, &QQuickWindow::frameSwapped, &window, [] { Tell("first_frame"); },
        static_cast<Qt::ConnectionType>(Qt::QueuedConnection | Qt::SingleShotConnection));
    QTimer::singleShot(4000, &window, [] { TellMemory(), QCoreApplication::quit(); });
}

/// Answers what is in the way, as soon as it can be answered, and calls `free` whenever the next year could begin,
/// until that answers false.
void WheneverFree(std::function<bool()> free) {
    SettingsProvider::Get<CommonSettings>().SkipTutorial = true;
    SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
    KeepOn(engine::Single<engine::Loop>().Each(engine::Phase::Update, [free, wanted = std::make_shared<bool>(true)] {
        if (!*wanted) return;
        ServerConfig::Instance().Data.Config.AdventureSettings.AdventureStartDelayTime = 1'000'000; // no island
        if (HeadlessGame::AnswerPopup() || HeadlessGame::Press("apply") || HeadlessGame::Press("home")) return;
        if (HeadlessGame::FindButton("agePlus") && !PopupViewManager::Instance().HasOpened()) *wanted = free();
    }));
}

void LiveSixtyYears(QQuickWindow& window) {
    auto* hurry = new QTimer(&window);
    QObject::connect(hurry, &QTimer::timeout, [] { engine::Single<engine::Loop>().Advance(0.1); });
    hurry->start();
    WheneverFree([&window, hurry] {
        if (WorldDateModule::CurrentDate().TotalYears() < 60) return HeadlessGame::Press("agePlus"), true;
        hurry->stop();
        QTimer::singleShot(0, &window, &QWindow::close);
        return false;
    });
}

void MeasureGoingOn(QQuickWindow& window) {
    constexpr int Seconds = 10;
    WheneverFree([&window] {
        Tell("playable");
        QTimer::singleShot(3000, &window, [&window] {
            QTimer::singleShot(Seconds * 1000, &window, [start = std::clock()] {
                Tell("idle_cpu", 100.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / Seconds);
                TellMemory();
                QCoreApplication::quit();
            });
        });
        return false;
    });
}

} // namespace

int main(int argc, char** argv) {
    const std::string mode = argc > 1 ? argv[1] : "";
    return RunProgram(argc, argv,
                      mode == "--live"    ? &LiveSixtyYears
                      : mode == "--go-on" ? &MeasureGoingOn
                                          : &MeasureStart);
}
