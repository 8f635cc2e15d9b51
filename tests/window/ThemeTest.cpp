#include "game/ui/kit/ThemesProvider.h"
#include "window/Looks.h"
#include "window/ThemeFollower.h"

#include <QQmlComponent>
#include <QQmlEngine>

#include <gtest/gtest.h>

TEST(Theme, WritesMoneyWithItsSignAndOneCommaForEachThousand) {
    engine::Runtime fresh;
    QQmlEngine qml;
    PrepareEngine(qml);
    QQmlComponent component(&qml);
    component.setData("import QtQuick\nimport Life.Theme\nQtObject { property string all: "
                      "['999', '1000', '7413659', '-1400', '1,400'].map(one => Theme.money(one)).join(' ') }",
                      QUrl());
    std::unique_ptr<QObject> seen(component.create());
    ASSERT_TRUE(seen) << component.errorString().toStdString();
    EXPECT_EQ(seen->property("all").toString().toStdString(), "$999 $1,000 $7,413,659 −$1,400 $1,400");
}

TEST(Theme, TheWindowFollowsTheGame) {
    engine::Runtime fresh;
    QQmlEngine qml;
    PrepareEngine(qml);
    ThemeFollower follower(qml);
    QQmlComponent component(&qml);
    component.setData("import QtQuick\nimport Life.Theme\nQtObject { property bool dark: Theme.dark }", QUrl());
    std::unique_ptr<QObject> seen(component.create());
    ASSERT_TRUE(seen) << component.errorString().toStdString();
    for (Theme theme : {Theme::Dark, Theme::Light, Theme::Dark}) {
        ThemesProvider::SetTheme(theme);
        EXPECT_EQ(seen->property("dark").toBool(), theme == Theme::Dark);
    }
}
