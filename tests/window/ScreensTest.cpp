#include "../game/ui/SampleScreens.h"

#include "game/ui/screens/ActionsScreenController.h"
#include "window/Looks.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QElapsedTimer>
#include <QGuiApplication>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickView>

namespace {

/// The current screen in a window, with everything that QML complained about.
struct Shown {
    QQuickView Window;
    QStringList Complaints;

    Shown() {
        PrepareEngine(*Window.engine());
        QObject::connect(Window.engine(), &QQmlEngine::warnings, [this](const QList<QQmlError>& errors) {
            for (const QQmlError& error : errors) Complaints << error.toString();
        });
        Window.setResizeMode(QQuickView::SizeRootObjectToView);
        Window.resize(390, 844);
        ElementNode* screen = ElementNode::Of(*ScreenManager::Instance().CurrentScreen());
        Window.setInitialProperties({{"element", QVariant::fromValue(screen)}});
        Window.setSource(QUrl("qrc:/qt/qml/Life/Bridge/ViewHost.qml"));
        Window.show();
        Pass(3);
    }
    void Pass(int frames) {
        for (int i = 0; i < frames; ++i) {
            engine::Single<engine::Loop>().Advance();
            QCoreApplication::processEvents();
            Window.grabWindow();
        }
    }
    template<class T> T Get(const char* property) const { return List()->property(property).value<T>(); }
    QQuickItem* List() const { return Find(Window.rootObject()); }

private:
    static QQuickItem* Find(QQuickItem* item) {
        if (item->inherits("QQuickFlickable")) return item;
        for (QQuickItem* child : item->childItems())
            if (QQuickItem* found = Find(child)) return found;
        return nullptr;
    }
};

TEST(ScreensInTheWindow, OpenWithoutAComplaint) {
    for (const std::string& name : SampleScreens::Names) {
        SampleScreens sample;
        sample.Show(name);
        Shown shown;
        EXPECT_TRUE(shown.Complaints.isEmpty()) << name << ": " << shown.Complaints.join('\n').toStdString();
    }
}

TEST(ScreensInTheWindow, AListOfHundredsScrollsAndComesBackToItsPlace) {
    SampleScreens sample;
    sample.Show("crowd");
    auto* list = dynamic_cast<ActionsScreenController*>(ScreenManager::Instance().CurrentScreen());
    ASSERT_GT(list->Rows().Children().size(), 200u);
    double place = 0;
    {
        Shown shown;
        QElapsedTimer clock;
        clock.start();
        constexpr int Frames = 120;
        for (int i = 1; i <= Frames; ++i) {
            shown.List()->setProperty("contentY", i * 60.0);
            shown.Pass(1);
        }
        RecordProperty("frame_ms", std::to_string(static_cast<double>(clock.elapsed()) / Frames));
        place = shown.Get<double>("contentY");
        EXPECT_NEAR(list->Rows().Scroll / ui::Stage::Height * 844, place, 1);
        EXPECT_GT(list->Rows().FirstVisible, 20);
        EXPECT_TRUE(shown.Complaints.isEmpty()) << shown.Complaints.join('\n').toStdString();
    }
    Shown again;
    EXPECT_NEAR(again.Get<double>("contentY"), place, 1);
}

} // namespace
