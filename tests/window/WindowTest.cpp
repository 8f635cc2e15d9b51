#include <gtest/gtest.h>

#include <QGuiApplication>
#include <QQmlApplicationEngine>

TEST(Window, Opens) {
    int argc = 1;
    char name[] = "test";
    char* argv[] = {name, nullptr};
    QGuiApplication app(argc, argv);
    QQmlApplicationEngine engine;
    engine.addImportPath("qrc:/qt/qml");
    engine.load(QUrl("qrc:/qt/qml/Life/Parts/Main.qml"));
    ASSERT_EQ(engine.rootObjects().size(), 1);
}
