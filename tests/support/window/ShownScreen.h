/*
 * Hosts the game's current screen in a QQuickView through ViewHost.qml and lets a test read
 * properties of the list on it. A screen has to be current before this is built, because the
 * constructor dereferences it.
 */
#pragma once

#include "support/samples/SampleScreens.h"
#include "support/window/TestWindow.h"

#include "window/bridge/ElementNode.h"

#include <QGuiApplication>
#include <QQuickItem>
#include <QQuickView>

/// The current screen in a window, with everything that QML complained about.
struct ShownScreen {
    // Outlives Window, whose engine writes warnings into it.
    std::string Complaints;
    QQuickView Window;

    explicit ShownScreen(int frames = 3) {
        PrepareEngine(*Window.engine(), Complaints);
        Window.setResizeMode(QQuickView::SizeRootObjectToView);
        Window.resize(390, 844);
        ElementNode* screen = ElementNode::Of(*ScreenManager::Instance().CurrentScreen());
        // Has to come before setSource, which creates the root object with these properties.
        Window.setInitialProperties({{"element", QVariant::fromValue(screen)}});
        Window.setSource(QUrl("qrc:/qt/qml/Life/Bridge/ViewHost.qml"));
        Window.show();
        Pass(frames);
    }
    void Pass(int frames) {
        for (int i = 0; i < frames; ++i) {
            // The game moves first, then Qt handles its events, and the grab renders the result.
            engine::Single<engine::Loop>().Advance();
            QCoreApplication::processEvents();
            Window.grabWindow();
        }
    }
    // Needs a list on the screen, as List gives null without one.
    template<class T> T Get(const char* property) const { return List()->property(property).value<T>(); }
    QQuickItem* List() const { return Find(Window.rootObject()); }

private:
    static QQuickItem* Find(QQuickItem* item) {
        // Goes by class ancestry, so a ListView or GridView counts as well. The outermost one is
        // found first.
        if (item->inherits("QQuickFlickable")) return item;
        for (QQuickItem* child : item->childItems())
            if (QQuickItem* found = Find(child)) return found;
        return nullptr;
    }
};
