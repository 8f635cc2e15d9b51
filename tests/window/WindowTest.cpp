/*
 * Checks the QML side on its own: that its files compile and open quietly, that the game's text
 * becomes only the rich text it may be, and that single parts answer fingers, screen readers and
 * changes of layout. Text goes from a game element through ElementNode to a QML property. The part
 * tests put one item into a window, send it input where needed and read its properties back.
 */
#include "support/window/TestWindow.h"

#include "engine/Runtime.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Stage.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QAccessible>
#include <QDirIterator>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickWindow>
#include <QRegularExpression>

namespace {

/// Whether it stands only in the hands of others, as does the type it is made of.
bool NeedsAnOwner(const QString& text) {
    // Four spaces of indent mean a property of the root itself; those of nested items stand deeper
    // and do not count.
    if (text.contains("\n    required property")) return true;
    static const QRegularExpression root("^(\\w+) \\{", QRegularExpression::MultilineOption);
    // Follows the root's type to its own file and asks the same of it. The chain ends with false
    // at a type that has no file here, such as Item.
    QDirIterator base(":/qt/qml/Life", {root.match(text).captured(1) + ".qml"}, QDir::Files,
                      QDirIterator::Subdirectories);
    if (!base.hasNext()) return false;
    QFile source(base.next());
    return source.open(QIODevice::ReadOnly) && NeedsAnOwner(source.readAll());
}

} // namespace

// Every QML file of ours can be made, and complains about nothing.
TEST(Window, EveryFileOpens) {
    int files = 0;
    QDirIterator found(":/qt/qml/Life", {"*.qml"}, QDir::Files, QDirIterator::Subdirectories);
    while (found.hasNext()) {
        const QString file = found.next();
        QFile source(file);
        ASSERT_TRUE(source.open(QIODevice::ReadOnly));
        const QByteArray text = source.readAll();
        if (text.startsWith("pragma Singleton")) continue; // the others use it

        std::string complaints;
        QQmlEngine engine;
        PrepareEngine(engine, complaints);
        QQmlComponent component(&engine, QUrl("qrc" + file));
        if (!component.isReady()) {
            ADD_FAILURE() << component.errorString().toStdString();
            continue;
        }
        // Such a file has been compiled by now, but creating it alone would fail for want of its
        // required properties.
        if (NeedsAnOwner(text)) continue;
        std::unique_ptr<QObject> object(component.create());
        QCoreApplication::processEvents();
        ASSERT_TRUE(object) << component.errorString().toStdString();
        EXPECT_EQ(complaints, "");
        ++files;
    }
    // Keeps the test from passing when the resources hold no files at all.
    EXPECT_GT(files, 30);
}

TEST(Window, OnlyKnownMarksAreMarksInText) {
    // The first cases are marks that are kept or translated; the last are escaped whole, quotes
    // included. A colour with a quote in it is not taken for a colour, nor is b with a value taken
    // for bold.
    for (auto [text, shown] : std::initializer_list<std::pair<const char*, const char*>>{
             {"<b>Ana</b> & <i>Bo</i>", "<b>Ana</b> &amp; <i>Bo</i>"},
             {"<color=#ff0000>red</color>\n", "<font color=\"#ff0000\">red</font><br>"},
             {"<size=160%>Ann</size>", "<font size=\"5\"><b>Ann</b></font>"},
             {"<size=36>big</size>", "<font size=\"3\">big</font>"},
             {"12\u00a0$", "12&nbsp;$"},
             {"<img src='http://a'><a href=x>", "&lt;img src='http://a'&gt;&lt;a href=x&gt;"},
             {"<color=red\" onclick=x>", "&lt;color=red&quot; onclick=x&gt;"},
             {"<b=1> <color> 1 < 2", "&lt;b=1&gt; &lt;color&gt; 1 &lt; 2"}})
        EXPECT_EQ(markup(text).toStdString(), shown);
}

TEST(Window, ColoursInATextFollowTheHour) {
    QQmlEngine engine;
    PrepareEngine(engine);
    QObject& theme = ThemeOf(engine);
    // Calls the QML function by name; lower case on both sides keeps the case of hex digits out of
    // the comparison.
    auto inked = [&](const QString& text) {
        QString shown;
        QMetaObject::invokeMethod(&theme, "inked", Q_RETURN_ARG(QString, shown), Q_ARG(QVariant, text));
        return shown.toLower();
    };
    for (const char* color : {"#25B800", "#FF586C", "#5E5E5E"}) { // the island's gain, loss and what is not to be had
        const QString text = markup("<color=" + std::string(color) + ">5</color>");
        theme.setProperty("dark", false);
        EXPECT_EQ(inked(text), text.toLower()) << color;
        theme.setProperty("dark", true);
        EXPECT_NE(inked(text), text.toLower()) << color;
    }
}

TEST(Window, WhatWasTypedIsShownAsItIs) {
    engine::Runtime fresh;
    auto& stage = engine::Single<ui::Stage>().Root();
    auto& name = stage.Add<ui::Text>(nullptr, "name");
    // Bold is a known mark and would be kept; Plain makes the node escape it.
    name.Plain = true;
    name = "<b>Ana</b>";
    EXPECT_EQ(ElementNode::Of(name)->text(), "&lt;b&gt;Ana&lt;/b&gt;");
    auto& choice = stage.Add<ui::Dropdown>(nullptr, "choice");
    choice.Options = std::vector<ui::Option>{{.Text = "<img src='http://a'>"}};
    EXPECT_EQ(ElementNode::Of(choice)->options()[0].toMap()["text"], "&lt;img src='http://a'&gt;");
}

namespace {

// A part alone in a window, with a count of what it tells.
struct Stage {
    QQmlEngine engine;
    QQuickWindow window;
    // Declared last, so it is destroyed before the window and the engine it lives in.
    std::unique_ptr<QQuickItem> item;

    explicit Stage(const char* qml) {
        PrepareEngine(engine);
        QQmlComponent component(&engine);
        component.setData(QByteArray("import QtQuick\nimport Life.Parts\nimport Life.Theme\n") + qml, QUrl());
        item.reset(qobject_cast<QQuickItem*>(component.create()));
        if (!item) throw std::runtime_error(component.errorString().toStdString());
        window.resize(390, 844);
        item->setParentItem(window.contentItem());
        window.show();
        QCoreApplication::processEvents();
    }

    QVariant operator[](const char* name) const { return item->property(name); }
};

} // namespace

TEST(Parts, SmallButtonHasRoomForAFinger) {
    // The drawing spans 100 to 110 both ways. A tap at x 88 is 12 px left of it and must count;
    // one at x 60 is 40 px away and must not.
    Stage stage("Pressable { x: 100; y: 100; width: 10; height: 10; property int taps; onClicked: ++taps }");
    Tap(stage.window, {105, 105});
    Tap(stage.window, {88, 120}); // 17 px beside the drawing
    EXPECT_EQ(stage["taps"].toInt(), 2);
    Tap(stage.window, {60, 105});
    stage.item->setEnabled(false);
    Tap(stage.window, {105, 105});
    EXPECT_EQ(stage["taps"].toInt(), 2);
}

TEST(Parts, ScreenReadersSayTheWordsAlone) {
    engine::Runtime fresh;
    auto& button = engine::Single<ui::Stage>().Root().Add<ui::Button>(nullptr, "button");
    button.Text = "Say \"<b>Yes</b>\" & smile";
    Stage stage("ActionButton {}");
    // The node's text holds marks and an escaped ampersand, and the spoken name has to lose both.
    stage.item->setProperty("text", ElementNode::Of(button)->text());
    auto* heard = QAccessible::queryAccessibleInterface(stage.item.get());
    EXPECT_EQ(heard->text(QAccessible::Name).toStdString(), "Say \"Yes\" & smile");
}

TEST(Parts, SliderTellsWishesInSteps) {
    Stage stage("AmountSlider { width: 330; buttons: false; to: 100; step: 10; value: 0; property var told: []\n"
                "onMoved: amount => told = told.concat(amount) }");
    const qreal y = stage.item->height() - 22;
    // Half of 330 px is half of 100, so the press tells 50. One pixel on still rounds to 50, and
    // 500 lies past the right end, so 100 is told; the release adds nothing.
    Mouse(stage.window, QEvent::MouseButtonPress, {165, y});
    Mouse(stage.window, QEvent::MouseMove, {166, y}); // the same step: nothing new to tell
    Mouse(stage.window, QEvent::MouseMove, {500, y});
    Mouse(stage.window, QEvent::MouseButtonRelease, {500, y});
    EXPECT_EQ(stage["told"].value<QJSValue>().toVariant().toList(), (QVariantList{50, 100}));
}

TEST(Parts, AnswersStandTwoByTwoAndTheLastFillsTheOddPlace) {
    Stage stage(
        "AnswerGrid { width: 330\n ActionButton { text: 'A' } ActionButton { text: 'B' } ActionButton { text: 'C' } }");
    const QList<QQuickItem*> buttons = stage.item->childItems().first()->childItems();
    ASSERT_EQ(buttons.size(), 3);
    // With a gap of 10, two columns of (330 - 10) / 2 = 160 stand at 0 and 170; the third answer
    // has a row to itself and takes all 330.
    EXPECT_EQ(buttons[0]->width(), 160);
    EXPECT_EQ(buttons[1]->x(), 170);
    EXPECT_EQ(buttons[2]->width(), 330);
    // With B hidden, C moves up beside A and shrinks to one column, once the events have been
    // processed.
    buttons[1]->setVisible(false);
    QCoreApplication::processEvents();
    EXPECT_EQ(buttons[2]->y(), 0);
    EXPECT_EQ(buttons[2]->width(), 160);
}
