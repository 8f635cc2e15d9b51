#include "window/Looks.h"

#include <QGuiApplication>
#include <QQmlApplicationEngine>

int main(int argc, char** argv) {
    prepareSurface();
    QGuiApplication app(argc, argv);
    app.setApplicationName("One Life");
    prepareLooks();
    QQmlApplicationEngine engine;
    prepareEngine(engine);
    engine.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
    return engine.rootObjects().isEmpty() ? 1 : app.exec();
}
