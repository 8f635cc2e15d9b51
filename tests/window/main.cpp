#include "window/Looks.h"

#include <gtest/gtest.h>

#include <QGuiApplication>

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    prepareSurface();
    QGuiApplication app(argc, argv);
    prepareLooks();
    return RUN_ALL_TESTS();
}
