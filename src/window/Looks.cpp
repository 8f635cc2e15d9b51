#include "window/Looks.h"

#include <QFont>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QSurfaceFormat>

void PrepareSurface() {
    QSurfaceFormat format = QSurfaceFormat::defaultFormat();
    format.setSamples(4); // round edges stay smooth while they move
    QSurfaceFormat::setDefaultFormat(format);
    QGuiApplication::setHighDpiScaleFactorRoundingPolicy(Qt::HighDpiScaleFactorRoundingPolicy::PassThrough);
}

void PrepareLooks() {
    // Without this some emoji come out as black outlines: the text fonts have them too.
    for (const char* family : {"Noto Sans", "Noto Serif"}) QFont::insertSubstitution(family, "Noto Color Emoji");
    QGuiApplication::setFont(QFont("Noto Sans"));
}

void PrepareEngine(QQmlEngine& engine) { engine.addImportPath("qrc:/qt/qml"); }

QObject& ThemeOf(QQmlEngine& engine) {
    // Asks for it by name: no type number finds it before it is used.
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nimport Life.Theme\nQtObject { property QtObject theme: Theme }", QUrl());
    std::unique_ptr<QObject> user(component.create());
    if (!user) throw std::runtime_error(component.errorString().toStdString());
    return *user->property("theme").value<QObject*>();
}
