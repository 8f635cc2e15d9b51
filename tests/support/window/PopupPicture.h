/*
 * Sets up a small game world with one character, shows a popup sample in it and loads the popup
 * layer into a QQuickView. The constructor does everything, in a fixed order: the world and its
 * rules, the popup, then the QML engine with its theme, and the window last. If the component or
 * its root object can't be made, it returns early and the view stays without content. Complaints
 * holds the warnings and the component's own errors.
 */
#pragma once

#include "support/window/PopupSamples.h"
#include "support/window/Somebody.h"
#include "support/window/TestWindow.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/ecs/Group.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/ToolLanguage.h"
#include "window/ThemeFollower.h"
#include "window/bridge/ElementNode.h"

#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickView>

/// One popup in a window, over a page of the gallery, once everything in it has come to rest.
class PopupPicture {
public:
    PopupPicture(const PopupSample& sample, bool dark, double textScale = 1) {
        engine::Single<engine::Log>().ToConsole = false;
        engine::Single<engine::Random>().Seed(1); // the same people every time
        ToolLanguage::Apply();
        LocalizationProvider::Init();
        _rules.Add(Vitora::Model::Shared());
        _rules.Init();
        // Posted after Init, so the rules are in place when the character arrives.
        _world.Post(Components::CharacterComponent{"world", Somebody(24)});
        auto& layer = engine::Single<ui::Stage>().Root().Add<PopupLayer>();
        sample.Make().PopupToShow->Show(PopupViewManager::Instance());
        // The popup runs for a while before there is a window, so QML is built from its later
        // state and not from its first moment.
        engine::Single<engine::Loop>().Pass(3);

        View = std::make_unique<QQuickView>();
        QQmlEngine& engine = *View->engine();
        PrepareEngine(engine, Complaints);
        ThemeFollower::Show(ThemeOf(engine), dark);
        ThemeOf(engine).setProperty("textScale", textScale);
        // The engine is the component's parent and deletes it.
        auto* component = new QQmlComponent(&engine, &engine);
        // The popup layer comes in as a required property: the root can't be created unless the
        // initial properties below name it.
        component->setData(R"(
            import QtQuick
            import Life.Bridge
            import Life.Gallery
            Item {
                required property ElementNode popups
                MainPage { anchors.fill: parent }
                ViewHost { anchors.fill: parent; element: parent.popups }
            })",
                           QUrl());
        Complaints += component->errorString().toStdString();
        if (!component->isReady()) return;
        QObject* root =
            component->createWithInitialProperties({{"popups", QVariant::fromValue(ElementNode::Of(layer))}});
        if (!root) return;
        View->setResizeMode(QQuickView::SizeRootObjectToView);
        View->resize(390, 844);
        View->setContent(QUrl(), component, root);
        View->show();
        QCoreApplication::processEvents();
        engine::Single<engine::Loop>().Pass(0.1);
        QCoreApplication::processEvents();
    }

private:
    // Members are built in this order and destroyed in reverse. The runtime is there before the
    // world and goes after it, and the rules refer to a world that already exists.
    engine::Runtime _fresh;
    ecs::World _world;
    ecs::Group _rules{_world};

public:
    // Declared before View, whose engine writes into it until it is destroyed.
    std::string Complaints;
    std::unique_ptr<QQuickView> View;
};
