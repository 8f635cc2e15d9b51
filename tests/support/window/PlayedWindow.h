/*
 * Plays a simulated life and shows its stage through Main.qml in a Qt window, so that a test can
 * press keys and click labels. SetUp has to load the window first, because Pass, Key, Focus and
 * Click all go through it. Input ends in Pass, which moves the life on and lets the window catch
 * up before the test looks again. What QML complains about on the way is gathered, and fails the
 * test at the end.
 */
#pragma once

#include "engine/platform/SystemEvents.h"
#include "support/samples/SampleLife.h"
#include "support/window/TestWindow.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>

/// A life in the game's own window.
struct PlayedWindow : testing::Test {
    SampleLife Life;
    /// As in the real window, what was let go ends between two frames.
    engine::SystemEvents Events;
    // Stands before Qml because the engine's warning handler writes into it by reference: members
    // die in reverse order, so the string outlives the engine.
    std::string Complaints;
    QQmlApplicationEngine Qml;
    QQuickWindow* Window = nullptr;

    explicit PlayedWindow(const std::function<void()>& prepare = {}) : Life(7, {}, prepare) {}

    void SetUp() override {
        Life.Show("baby");
        PrepareEngine(Qml, Complaints);
        Qml.setInitialProperties({{"stage", QVariant::fromValue(ElementNode::Of(engine::Single<ui::Stage>().Root()))}});
        Qml.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
        // Stops SetUp here, since first() needs a list that is not empty.
        ASSERT_FALSE(Qml.rootObjects().isEmpty()) << Complaints;
        Window = qobject_cast<QQuickWindow*>(Qml.rootObjects().first());
        Window->requestActivate();
        Pass();
    }
    void TearDown() override { EXPECT_EQ(Complaints, ""); }

    void Pass() {
        // Four steps of 0.25 add up to 1. System events run after each step, so the next step
        // already sees what they changed.
        for (int step = 0; step < 4; ++step) {
            Life.Pass(0.25);
            engine::SystemEvents::Run();
        }
        Window->grabWindow(); // lays out what has changed
    }
    void Key(Qt::Key key) {
        QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier);
        QCoreApplication::sendEvent(Window, &event);
        Pass();
    }
    // Empty when nothing has the focus, and also when the focused item has no label.
    std::string Focus() const {
        return Window->activeFocusItem() ? Window->activeFocusItem()->property("label").toString().toStdString() : "";
    }

    static QQuickItem* Labelled(QQuickItem& item, const QString& label) {
        // A hidden or disabled item rules out everything inside it too.
        if (!item.isVisible() || !item.isEnabled()) return nullptr;
        const auto children = item.childItems();
        // Later siblings are painted over earlier ones unless z says otherwise, so going backwards
        // finds the upper of two equal labels. Children are tried before the item itself.
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            if (QQuickItem* found = Labelled(**child, label)) return found;
        // The beginning of a label is enough: "Work" would also find "Workout".
        return item.activeFocusOnTab() && item.property("label").toString().startsWith(label) ? &item : nullptr;
    }
    /// What lies below the edge of the window is reached with the keys.
    void Click(const std::string& label) {
        QQuickItem* button = Labelled(*Window->contentItem(), QString::fromStdString(label));
        if (!button) throw std::runtime_error("nothing says " + label + ": " + Life.Standing());
        // In a window 800 high, a middle at 769 is tapped, while one at 770 is reached with the
        // keys.
        if (QPointF middle = button->mapToScene({button->width() / 2, button->height() / 2});
            middle.y() < Window->height() - 30) {
            Tap(*Window, middle);
        } else {
            button->forceActiveFocus(Qt::TabFocusReason);
            Key(Qt::Key_Return);
        }
        Pass();
        Pass();
    }
    void Click(std::initializer_list<const char*> labels) {
        // Each label is looked up after the click before it has settled, so it may stand on a page
        // which that click opened.
        for (const char* label : labels) Click(std::string(label));
    }
};
