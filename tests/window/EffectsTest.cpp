/*
 * Builds the game side of three effects on the stage, wraps each in an ElementNode and shows them
 * through a small QML page. Two kinds of time are at work: the game moves when the loop is passed
 * by hand, while the page follows as Qt events are processed. The test therefore alternates
 * between the two and reads the page's properties after each turn.
 */
#include "game/ui/kit/Effects.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "support/window/TestWindow.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QElapsedTimer>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickView>

namespace {

struct Shelf : ui::View {
    ButtonGlint Glint{this, "glint"};
    FlyingIconTarget Bag{this, "bag", "bag"};
};

TEST(Effects, AreSeenWhereTheyBelong) {
    engine::Runtime fresh;
    auto& root = engine::Single<ui::Stage>().Root();
    auto& shelf = root.Add<Shelf>();
    auto& icon = root.Add<FlyingIcon>("bag", "🎁");
    auto& burst = root.Add<ParametersChangingAnimation>();
    int landed = 0;
    shelf.Bag.OnIconFlyingEnded = [&] { ++landed; };

    // Declared before the view, so it is destroyed after the engine that was given it.
    std::string complaints;
    QQuickView view;
    PrepareEngine(*view.engine(), complaints);
    auto* component = new QQmlComponent(view.engine(), view.engine());
    // The plain Item stands for the bag at 300, 700 with a size of 40 by 40. The flying icon fills
    // the page, so its goal below comes out in the same numbers.
    component->setData(R"(
        import QtQuick
        import Life.Bridge
        import Life.Views
        Item {
            id: page
            required property ElementNode shelf
            required property ElementNode icon
            required property ElementNode burst
            Item { width: 200; height: 60; ButtonGlint { objectName: "glint"; part: page.shelf.part("glint") } }
            Item { readonly property ElementNode part: page.shelf.part("bag"); x: 300; y: 700; width: 40; height: 40 }
            FlyingIcon { objectName: "icon"; anchors.fill: parent; view: page.icon }
            ParametersChangingAnimation { objectName: "burst"; view: page.burst }
        })",
                       QUrl());
    ASSERT_TRUE(component->isReady()) << component->errorString().toStdString();
    // The page declares its nodes as required properties, so they must be there at creation;
    // setting them afterwards would be too late.
    QObject* page = component->createWithInitialProperties({{"shelf", QVariant::fromValue(ElementNode::Of(shelf))},
                                                            {"icon", QVariant::fromValue(ElementNode::Of(icon))},
                                                            {"burst", QVariant::fromValue(ElementNode::Of(burst))}});
    view.setResizeMode(QQuickView::SizeRootObjectToView);
    view.resize(390, 844);
    view.setContent(QUrl(), component, page);
    view.show();

    icon.Initialize();
    ASSERT_TRUE(icon.Initialized());
    icon.MoveToTarget();
    burst.StartParametersChangingAnimation({{ParameterType::Health, 5.f}, {ParameterType::Smarts, -1.f}});
    engine::Single<engine::Loop>().Pass(0.1);
    const auto number = [&](const char* name, const char* property) {
        return page->findChild<QObject*>(name)->property(property).toDouble();
    };
    // The rise begins in real time, so this waits until it leaves zero, but five seconds at most,
    // so that a still icon fails instead of hanging the test.
    QElapsedTimer timer;
    timer.start();
    while (timer.elapsed() < 5000 && number("icon", "rise") == 0) QCoreApplication::processEvents();
    EXPECT_GT(number("icon", "rise"), 0);
    EXPECT_EQ(page->findChild<QObject*>("icon")->property("goal").toRectF(), QRectF(300, 700, 40, 40));
    EXPECT_TRUE(page->findChild<QObject*>("burst")->property("visible").toBool());
    EXPECT_TRUE(page->findChild<QObject*>("burst")->property("up").toBool());

    // By now 0.1 + 1.2 = 1.3 seconds have passed: the loss of Smarts has taken the place of the
    // gain in Health, and the icon is still on its way. One second more, 2.3 in all, brings it
    // down exactly once.
    engine::Single<engine::Loop>().Pass(1.2);
    QCoreApplication::processEvents();
    EXPECT_FALSE(page->findChild<QObject*>("burst")->property("up").toBool()) << "one after the other";
    EXPECT_EQ(landed, 0);
    engine::Single<engine::Loop>().Pass(1);
    EXPECT_EQ(landed, 1);
    EXPECT_EQ(complaints, "");
}

} // namespace
