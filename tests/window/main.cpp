#include "window/Looks.h"

#include <gtest/gtest.h>

#include <QGuiApplication>

namespace {

/// No event loop runs here, so views that were let go wait for their end. One that is still moving would go on in the
/// next test, without its engine, and crash it.
class Sweeper : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
};

} // namespace

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    PrepareSurface();
    QGuiApplication app(argc, argv);
    PrepareLooks();
    testing::UnitTest::GetInstance()->listeners().Append(new Sweeper);
    return RUN_ALL_TESTS();
}
