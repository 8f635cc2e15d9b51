#include "window/Looks.h"

#include <QGuiApplication>
#include <QQmlApplicationEngine>

int main(int argc, char** argv) {
    PrepareSurface();
    QGuiApplication app(argc, argv);
    app.setApplicationName("One Life");
    PrepareLooks();
    QQmlApplicationEngine engine;
    PrepareEngine(engine);
    engine.load(QUrl("qrc:/qt/qml/Life/App/Main.qml"));
    return engine.rootObjects().isEmpty() ? 1 : app.exec();
}
