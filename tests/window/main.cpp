#include "window/Looks.h"

#include <gtest/gtest.h>

#include <QGuiApplication>

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    PrepareSurface();
    QGuiApplication app(argc, argv);
    PrepareLooks();
    return RUN_ALL_TESTS();
}
