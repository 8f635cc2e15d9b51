/*
 * Starts the desktop game and, if environment variables ask for it, turns the run into a
 * measurement or into a life that plays itself. Setup goes from the application object through the
 * runtime, its services and the clock to the splash scene, then to the QML window, and ends in the
 * event loop. With LIFE_MEASURE the program reports its start and quits by itself. With LIFE_HURRY
 * a callback in the update phase presses the buttons in place of a player.
 */
#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/files/Disk.h"
#include "engine/platform/Device.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/app/ErrorsHandler.h"
#include "game/app/GameScene.h"
#include "game/model/WorldDateModule.h"
#include "game/save/FileSaver.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/HeadlessGame.h"
#include "window/Looks.h"
#include "window/SoundPlayer.h"
#include "window/ThemeFollower.h"
#include "window/bridge/ElementNode.h"
#include "window/bridge/GameLoop.h"

#include <QDateTime>
#include <QGuiApplication>
#include <QQmlApplicationEngine>
#include <QQuickWindow>
#include <QTimer>
#include <cstdio>
#include <fstream>
#include <string>

namespace {

/// For `tools/bench`: tells when the first frame is on the screen, and the memory at rest; then the game ends.
void MeasureStart(QQuickWindow& window) {
    // The signal comes with each frame and may come from the render thread. The queued,
    // single-shot connection runs the lambda once, in the window's own thread. The flush lets a
    // reader at the other end of a pipe see the line at once.
    QObject::connect(
        &window, &QQuickWindow::frameSwapped, &window, [] { std::puts("first_frame"), std::fflush(stdout); },
        static_cast<Qt::ConnectionType>(Qt::QueuedConnection | Qt::SingleShotConnection));
    // The kernel gives VmRSS in kB after the six characters of "VmRSS:", so 204800 kB is printed
    // as 200.0.
    QTimer::singleShot(4000, &window, [] {
        std::ifstream status("/proc/self/status");
        for (std::string line; std::getline(status, line);)
            if (line.starts_with("VmRSS:")) std::printf("memory_mb %.1f\n", std::atof(line.c_str() + 6) / 1024);
        QCoreApplication::quit();
    });
}

/// For `tools/kill-saves`: a life whose years pass as fast as they are stored. Tells each one that is left behind.
void LiveInHurry() {
    engine::Single<engine::Loop>().Each(engine::Phase::Update, [] {
        // Taken before agePlus is pressed, so the printed year is the one being left.
        int year = WorldDateModule::CurrentDate().TotalYears();
        // The first of these that is true ends this update, so at most one popup or button is
        // dealt with at a time, and no year is added while a save is being written.
        if (HeadlessGame::AnswerPopup() || HeadlessGame::Press("apply") || engine::Single<FileSaver>().Writing())
            return;
        if (HeadlessGame::Press("agePlus")) std::printf("year %d\n", year), std::fflush(stdout);
    });
}

} // namespace

int main(int argc, char** argv) {
    PrepareSurface();
    QGuiApplication app(argc, argv);
    app.setApplicationName("One Life");
    PrepareLooks();

    engine::Runtime runtime;
    // Tries once, without waiting, and ends with code 1 before the services are provided.
    if (!engine::Single<engine::UserFolder>().Claim()) {
        std::fputs("One Life is already running.\n", stderr);
        return 1;
    }
    runtime.Provide<engine::Disk>(std::make_shared<engine::RealDisk>());
    runtime.Provide<engine::Device>(engine::DesktopDevice());
    runtime.Provide<engine::Sound>(std::make_shared<SoundPlayer>());
    // The program can also be the other one of its two games.
    if (app.arguments().contains("--VT2")) engine::Single<LaunchSettings>().VitoraVersion = PartVT::VT2;
    auto& clock = engine::Single<engine::Clock>();
    clock.SetUtcNow(engine::Clock::Moment(std::chrono::milliseconds(QDateTime::currentMSecsSinceEpoch())));
    // The clock gets UTC and the zone separately. offsetFromUtc() counts seconds, so two hours
    // east is 7200 / 60 = 120 minutes.
    clock.ZoneOffset = std::chrono::minutes(QDateTime::currentDateTime().offsetFromUtc() / 60);

    auto& stage = engine::Single<ui::Stage>();
    ErrorsHandler::Ensure();
    stage.Load("SplashScreen");
    // Shows what players see when the game meets a bug.
    if (app.arguments().contains("--fail"))
        engine::Single<engine::Loop>().Each(engine::Phase::Update, [&] {
            if (stage.SceneName() == GameScene::Name && clock.Seconds() > 8)
                throw std::runtime_error("--fail asked for it");
        });

    QQmlApplicationEngine qml;
    PrepareEngine(qml);
    // Has to come before load(), which passes these properties to the root object while creating
    // it.
    qml.setInitialProperties({{"stage", QVariant::fromValue(ElementNode::Of(stage.Root()))}});
    qml.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
    if (qml.rootObjects().isEmpty()) return 1;
    ThemeFollower theme(qml);
    // Both switches look only at whether the variable is set, so an empty value or 0 turns them on
    // too.
    if (qEnvironmentVariableIsSet("LIFE_MEASURE"))
        MeasureStart(*qobject_cast<QQuickWindow*>(qml.rootObjects().first()));
    if (qEnvironmentVariableIsSet("LIFE_HURRY")) LiveInHurry();
    GameLoop loop(*qobject_cast<QQuickWindow*>(qml.rootObjects().first()));
    return app.exec();
}
