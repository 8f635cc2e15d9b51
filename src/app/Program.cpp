/*
 * Sets the game up in one function and runs it until the event loop ends. The runtime comes first,
 * then the services it provides, then the splash scene, and after that the QML window, which is
 * built on the root element of the stage. The optional callback gets the finished window shortly
 * before the event loop starts. The parts are locals, so they are torn down in reverse order once
 * the loop has returned.
 */
#include "app/Program.h"

#include "engine/Runtime.h"
#include "engine/files/Disk.h"
#include "engine/platform/Device.h"
#include "engine/platform/Reporting.h"
#include "engine/platform/Secrets.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/app/ErrorsHandler.h"
#include "game/app/GameScene.h"
#include "game/dating/net/Servers.h"
#include "game/ui/facade/LaunchSettings.h"
#include "window/DesktopNotifier.h"
#include "window/Looks.h"
#include "window/SoundPlayer.h"
#include "window/ThemeFollower.h"
#include "window/bridge/ElementNode.h"
#include "window/bridge/GameLoop.h"

#include <QGuiApplication>
#include <QQmlApplicationEngine>
#include <QQuickWindow>
#include <chrono>
#include <cstdio>
#include <thread>

namespace {

/// Who closed the game a moment ago and starts it again may find it still saving.
bool ClaimTheLives() {
    // Makes up to 31 attempts with 30 waits of 100 ms between them, so a start gives up after
    // about three seconds.
    for (int tries = 0; !engine::Single<engine::UserFolder>().Claim(); ++tries) {
        if (tries == 30) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return true;
}

} // namespace

int RunProgram(int argc, char** argv, const std::function<void(QQuickWindow&)>& opened) {
    PrepareSurface();
    QGuiApplication app(argc, argv);
    app.setApplicationName("One Life");
    PrepareLooks();

    engine::Runtime runtime;
    if (app.arguments().contains("--VT2")) engine::Single<LaunchSettings>().ChooseSecondGame();
    // Stands before the services and the stage, so a second copy leaves with code 1 before it has
    // provided a disk or loaded a scene.
    if (!ClaimTheLives()) {
        std::fputs("One Life is already running.\n", stderr);
        return 1;
    }
    runtime.Provide<engine::Disk>(std::make_shared<engine::RealDisk>());
    runtime.Provide<engine::Device>(engine::DesktopDevice());
    runtime.Provide(std::make_shared<engine::Secrets>(true));
    runtime.Provide<engine::Sound>(std::make_shared<SoundPlayer>());
    runtime.Provide<engine::AnalyticsService>(
        engine::AnalyticsLog(engine::Single<engine::UserFolder>().Path + "/analytics.log"));
    // The reference is used again below, where a click brings the window forward. The argument
    // goes into the JSON as it stands, without quotes: `--notification 3` gives
    // {"PushNotificationType":3}.
    auto& notifier = runtime.Provide<engine::Notifier>(DesktopNotifier());
    // Starts as after a click on a notification of this kind.
    if (auto at = app.arguments().indexOf("--notification"); at > 0)
        notifier.LaunchedWith = "{\"PushNotificationType\":" + app.arguments().value(at + 1).toStdString() + "}";
    engine::Single<LaunchSettings>().WithGeneralChat = app.arguments().contains("--general-chat");
    DatingSim::Servers::Instance().StandInFolder = engine::Single<engine::UserFolder>().Path;
    if (qsizetype option = app.arguments().indexOf("--dating-server"); option >= 0)
        DatingSim::Servers::UseOne(app.arguments().value(option + 1).toStdString());

    auto& stage = engine::Single<ui::Stage>();
    ErrorsHandler::Ensure();
    stage.Load("SplashScreen");
    // Shows what players see when the game meets a bug.
    engine::Subscription failing;
    if (app.arguments().contains("--fail"))
        failing = engine::Single<engine::Loop>().Each(engine::Phase::Update, [&] {
            // Waits for the game scene and for more than 8 seconds on the clock, so the error
            // comes during play and not while loading.
            if (stage.SceneName() == GameScene::Name && engine::Single<engine::Clock>().Seconds() > 8)
                throw std::runtime_error("--fail asked for it");
        });

    QQmlApplicationEngine qml;
    PrepareEngine(qml);
    // Has to come before load(), since initial properties are given to the root object while it is
    // created.
    qml.setInitialProperties({{"stage", QVariant::fromValue(ElementNode::Of(stage.Root()))}});
    qml.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
    // load() returns nothing; a failure shows as an empty list of root objects, on which first()
    // below may not be called.
    if (qml.rootObjects().isEmpty()) return 1;
    ThemeFollower theme(qml);
    auto& window = *qobject_cast<QQuickWindow*>(qml.rootObjects().first());
    // Declared after the engine and so destroyed before it, as the callback holds a reference to
    // the engine's window. Clearing just the minimized bit leaves a maximized or full-screen
    // window in that state.
    const engine::Subscription comeForward = notifier.Clicked.Subscribe([&window](const std::string&) {
        window.setWindowStates(window.windowStates() & ~Qt::WindowMinimized);
        window.raise();
        window.requestActivate();
    });
    // An empty function, which is the default argument, tests as false and is skipped.
    if (opened) opened(window);
    GameLoop loop(window);
    return app.exec();
}
