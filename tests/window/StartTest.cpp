/*
 * Starts the game from its splash scene in the main QML window, once for each of two PartVT
 * values, and follows it into the game scene. The runtime, an in-memory disk and the version are
 * set before the stage loads, and the window is then given the stage's root. An exception thrown
 * inside the stage must bring up the error popup, with no complaint from the QML.
 */
#include "support/window/TestWindow.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/app/ErrorsHandler.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/MemoryDisk.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QGuiApplication>
#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>

using engine::Single;

namespace {

// An invisible item ends the search of its whole branch, so text that is loaded but hidden does
// not count; the text must match exactly.
bool Shows(const QQuickItem& item, const QString& text) {
    if (!item.isVisible()) return false;
    if (item.property("text").toString() == text) return true;
    const auto children = item.childItems();
    return std::any_of(children.begin(), children.end(), [&](QQuickItem* child) { return Shows(*child, text); });
}

struct StartInTheWindow : testing::TestWithParam<PartVT> {};

TEST_P(StartInTheWindow, LeadsToTheFirstScreenAndTellsOfABug) {
    engine::Runtime fresh;
    Single<engine::Log>().ToConsole = false;
    fresh.Provide<engine::Disk>(std::make_shared<engine::MemoryDisk>());
    Single<LaunchSettings>().VitoraVersion = GetParam();
    auto& stage = Single<ui::Stage>();
    ErrorsHandler::Ensure();
    stage.Load("SplashScreen");

    std::string complaints;
    QQmlApplicationEngine qml;
    PrepareEngine(qml, complaints);
    qml.setInitialProperties({{"stage", QVariant::fromValue(ElementNode::Of(stage.Root()))}});
    qml.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
    ASSERT_FALSE(qml.rootObjects().isEmpty()) << complaints;
    auto* window = qobject_cast<QQuickWindow*>(qml.rootObjects().first());
    auto shows = [&](std::string_view key) {
        return Shows(*window->contentItem(), QString::fromStdString(LocalizationProvider::GetRandom(key)));
    };
    auto pass = [](double seconds) {
        // Steps game time, not real time: 5 seconds are 100 frames of 0.05.
        for (int frame = 0; frame < seconds * 20; ++frame) {
            Single<engine::Loop>().Advance(0.05);
            QCoreApplication::processEvents();
        }
    };
    pass(5);
    EXPECT_EQ(stage.SceneName(), "GameScene");
    EXPECT_TRUE(stage.FindTagged("ScreenParent")->Children().size()) << "there is something to look at";
    // Checked before the throw too, so that the popup found later can be put down to it.
    EXPECT_FALSE(shows("ErrorsOccuredPopup_content"));
    stage.Send([] { throw std::runtime_error("a bug"); });
    pass(1);
    EXPECT_TRUE(shows("ErrorsOccuredPopup_content"));
    EXPECT_EQ(complaints, "");
}

INSTANTIATE_TEST_SUITE_P(BothGames, StartInTheWindow, testing::Values(PartVT::VT1, PartVT::VT2));

} // namespace
