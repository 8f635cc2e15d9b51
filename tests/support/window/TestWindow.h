/*
 * Gives window tests a QML engine whose warnings end up in a string, and mouse input sent straight
 * to a window. An event is handled before its call returns, so Tap's release meets a press already
 * dealt with.
 */
#pragma once

#include "engine/platform/SystemEvents.h"
#include "window/Looks.h"

#include <QCoreApplication>
#include <QMouseEvent>
#include <QQmlEngine>
#include <QQmlError>
#include <QWindow>

/// Like the game's own engine; keeps whatever QML complains about, line by line.
inline void PrepareEngine(QQmlEngine& engine, std::string& complaints) {
    PrepareEngine(engine);
    // The string is held by reference and must outlive the engine.
    QObject::connect(&engine, &QQmlEngine::warnings, [&complaints](const QList<QQmlError>& errors) {
        for (const QQmlError& error : errors) complaints += error.toString().toStdString() + '\n';
    });
}

inline void Mouse(QWindow& window, QEvent::Type type, QPointF at) {
    // Qt wants the button that caused the event and those held after it: left and left for a
    // press, left and none for a release, none and left for a move, which makes the move a drag.
    const auto button = type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton;
    const auto held = type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton;
    QMouseEvent event(type, at, window.mapToGlobal(at), button, held, Qt::NoModifier);
    QCoreApplication::sendEvent(&window, &event);
}

inline void Tap(QWindow& window, QPointF at) {
    Mouse(window, QEvent::MouseButtonPress, at);
    Mouse(window, QEvent::MouseButtonRelease, at);
    engine::SystemEvents::Run();
}
