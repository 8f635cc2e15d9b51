#include <QGuiApplication>
#include <QQmlApplicationEngine>

int main(int argc, char** argv) {
    QGuiApplication app(argc, argv);
    app.setApplicationName("One Life");
    QQmlApplicationEngine engine;
    engine.addImportPath("qrc:/qt/qml");
    engine.load(QUrl("qrc:/qt/qml/Life/Parts/Main.qml"));
    return engine.rootObjects().isEmpty() ? 1 : app.exec();
}
