/*
 * Checks how the Theme object of the QML side follows the game's language, theme and version. The
 * tests make a fresh runtime and QML engine, create a tiny object whose property is bound to
 * Theme, and compare that property with what the game's settings call for. ThemeFollower carries
 * the game's state across, so it is made before the theme is changed.
 */
#include "game/core/LocalizationProvider.h"
#include "game/ui/facade/LaunchSettings.h"
#include "game/ui/kit/ThemesProvider.h"
#include "window/Looks.h"
#include "window/ThemeFollower.h"

#include <QColor>
#include <QDirIterator>
#include <QQmlComponent>
#include <QQmlEngine>

#include <gtest/gtest.h>

TEST(Theme, WritesMoneyWithItsSignAndOneCommaForEachThousand) {
    engine::Runtime fresh;
    QQmlEngine qml;
    PrepareEngine(qml);
    QQmlComponent component(&qml);
    // Joins the results into one string, so one comparison covers them; 1,400 comes with its comma
    // and must not get a second.
    component.setData("import QtQuick\nimport Life.Theme\nQtObject { property string all: "
                      "['999', '1000', '7413659', '-1400', '1,400'].map(one => Theme.money(one)).join(' ') }",
                      QUrl());
    std::unique_ptr<QObject> seen(component.create());
    ASSERT_TRUE(seen) << component.errorString().toStdString();
    EXPECT_EQ(seen->property("all").toString().toStdString(), "$999 $1,000 $7,413,659 −$1,400 $1,400");

    LocalizationProvider::Load("es");
    // Shows the theme anew after the language has changed. In Spanish a number of four digits
    // stays ungrouped, and the dollar sign follows it after a hard space.
    ThemeFollower::Show(ThemeOf(qml), false);
    QQmlComponent spanish(&qml);
    spanish.setData("import QtQuick\nimport Life.Theme\nQtObject { property string debt: Theme.money('-1400') }",
                    QUrl());
    std::unique_ptr<QObject> shown(spanish.create());
    ASSERT_TRUE(shown) << spanish.errorString().toStdString();
    EXPECT_EQ(shown->property("debt").toString().toStdString(), "−1400&nbsp;$");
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
        // The object was made once, so its binding has to renew itself; Dark comes twice to try
        // both directions.
        EXPECT_EQ(seen->property("dark").toBool(), theme == Theme::Dark);
    }
}

TEST(Theme, OnlyTheSecondGameIsPaintedByItsSlotsAndUsesThemAll) {
    for (PartVT part : {PartVT::VT1, PartVT::VT2}) {
        engine::Runtime fresh;
        engine::Single<LaunchSettings>().VitoraVersion = part;
        QQmlEngine qml;
        PrepareEngine(qml);
        ThemeFollower follower(qml);
        QQmlComponent component(&qml);
        component.setData("import QtQuick\nimport Life.Theme\n"
                          "QtObject { property color frame: Theme.slot('InfoFrame', 'red') }",
                          QUrl());
        std::unique_ptr<QObject> seen(component.create());
        ASSERT_TRUE(seen) << component.errorString().toStdString();
        for (Theme theme : {Theme::Dark, Theme::Light}) {
            ThemesProvider::SetTheme(theme);
            const std::string& own = ThemesProvider::GetCurrentThemes().GetColor(ThemeColorType::InfoFrame_VT2);
            // The first game has no slots, so the fallback red stays in both themes; the second
            // takes the colour of the theme just set.
            EXPECT_EQ(seen->property("frame").value<QColor>(), QColor(part == PartVT::VT2 ? own.c_str() : "red"));
        }

        QString layouts;
        // The layouts are joined into one text, where a slot's name must stand in quotes or after
        // "slots.". For the first game the list of names is empty and the loop below checks
        // nothing.
        for (QDirIterator files(":/qt/qml/Life", {"*.qml"}, QDir::Files, QDirIterator::Subdirectories);
             files.hasNext();)
            if (QFile file(files.next()); file.open(QFile::ReadOnly)) layouts += file.readAll();
        const QStringList names = ThemeOf(qml).property("slots").toMap().keys();
        EXPECT_EQ(names.empty(), part == PartVT::VT1);
        for (const QString& name : names)
            EXPECT_TRUE(layouts.contains('"' + name + '"') || layouts.contains("slots." + name)) << name.toStdString();
    }
}
