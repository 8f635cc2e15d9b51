#include "window/Looks.h"

#include <QFont>
#include <QGuiApplication>
#include <QIcon>
#include <QPainter>
#include <QPainterPath>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QSurfaceFormat>

void PrepareSurface() {
    QSurfaceFormat format = QSurfaceFormat::defaultFormat();
    format.setSamples(4); // round edges stay smooth while they move
    QSurfaceFormat::setDefaultFormat(format);
    QGuiApplication::setHighDpiScaleFactorRoundingPolicy(Qt::HighDpiScaleFactorRoundingPolicy::PassThrough);
}

namespace {
/// The sun over the hills.
QIcon PaintIcon() {
    QPixmap picture(256, 256);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    QPainterPath tile;
    tile.addRoundedRect(8, 8, 240, 240, 56, 56);
    painter.fillPath(tile, QColor("#86CBF1"));
    for (const auto& [box, color] : {std::pair{QRectF(60, 52, 136, 136), "#FFC23D"},
                                     {QRectF(70, 150, 300, 220), "#82C99A"},
                                     {QRectF(-110, 168, 320, 220), "#2E9968"}}) {
        QPainterPath round;
        round.addEllipse(box);
        painter.fillPath(round.intersected(tile), QColor(color));
    }
    painter.end();
    return picture;
}
} // namespace

void PrepareLooks() {
    QGuiApplication::setWindowIcon(PaintIcon());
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
