/*
 * Opens the debug console in the game's own QML window by key presses alone and checks that a
 * command typed there changes the player's currency. Keys go to the window as Qt events, and the
 * app's clock is moved by hand between them, since no event loop runs.
 */
#include "engine/ui/Stage.h"
#include "game/dating/shell/debug/Console.h"
#include "game/model/CommonSettings.h"
#include "support/DatingApp.h"
#include "support/window/TestWindow.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QQmlComponent>
#include <QQuickWindow>

namespace DatingSim {
namespace {

TEST(DatingConsoleWindow, TakesWhatIsTypedAfterF12) {
    DatingApp app({.Prepare = [] { SettingsProvider::Get<CommonSettings>().DebugKey = "Tess"; }});
    app.Enter();
    std::string complaints;
    QQmlEngine qml;
    PrepareEngine(qml, complaints);
    QQmlComponent main(&qml, QUrl("qrc:/qt/qml/Life/App/Main.qml"));
    const auto stage = QVariant::fromValue(ElementNode::Of(engine::Single<ui::Stage>().Root()));
    const std::unique_ptr<QQuickWindow> window(
        qobject_cast<QQuickWindow*>(main.createWithInitialProperties({{"stage", stage}})));
    window->requestActivate();
    // Half a second of game time in five steps, with Qt's waiting events handled after each one;
    // the grab at the end renders the window.
    auto pass = [&] {
        for (int step = 0; step < 5; ++step) {
            app.Pass(0.1);
            QCoreApplication::processEvents();
        }
        window->grabWindow();
    };
    auto press = [&](int key, const QString& text = {}) {
        QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier, text);
        QCoreApplication::sendEvent(window.get(), &event);
    };

    pass();
    press(Qt::Key_F12);
    pass();
    // Qt's codes for letters are those of the capitals, so c goes out as key C with the text c.
    for (QChar letter : QString("currency_add 7")) press(letter.toUpper().unicode(), letter);
    press(Qt::Key_Return);
    pass();
    EXPECT_EQ(*app.Mine<CurrencyComponent>().Currency, 37);
    EXPECT_EQ(complaints, "");
}

} // namespace
} // namespace DatingSim
