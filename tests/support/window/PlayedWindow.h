#pragma once

#include "support/SampleLife.h"
#include "support/window/TestWindow.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>

/// A life in the game's own window.
struct PlayedWindow : testing::Test {
    SampleLife Life{7};
    std::string Complaints;
    QQmlApplicationEngine Qml;
    QQuickWindow* Window = nullptr;

    void SetUp() override {
        Life.Show("baby");
        PrepareEngine(Qml, Complaints);
        Qml.setInitialProperties({{"stage", QVariant::fromValue(ElementNode::Of(engine::Single<ui::Stage>().Root()))}});
        Qml.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
        ASSERT_FALSE(Qml.rootObjects().isEmpty()) << Complaints;
        Window = qobject_cast<QQuickWindow*>(Qml.rootObjects().first());
        Window->requestActivate();
        Pass();
    }
    void TearDown() override { EXPECT_EQ(Complaints, ""); }

    void Pass() {
        for (int step = 0; step < 4; ++step) {
            Life.Pass(0.25);
            QCoreApplication::processEvents();
        }
        Window->grabWindow(); // lays out what has changed
    }
    void Key(Qt::Key key) {
        QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier);
        QCoreApplication::sendEvent(Window, &event);
        Pass();
    }
    std::string Focus() const {
        return Window->activeFocusItem() ? Window->activeFocusItem()->property("label").toString().toStdString() : "";
    }
};
