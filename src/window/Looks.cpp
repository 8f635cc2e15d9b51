#include "Looks.h"

#include <QFont>
#include <QGuiApplication>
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
