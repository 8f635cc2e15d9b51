/*
 * Plays the dating app through its real QML window: mouse, wheel and key events go in, and the
 * outcome is read from the game's model, the current screen or the QML items. The fixture starts
 * the app first, then loads the window on the stage's root element, and Pass moves the game and
 * the window on together. Input sent without a Pass stays within one frame, which some tests use
 * on purpose. Warnings gathered in complaints fail a test at its end.
 */
#include "engine/ui/Stage.h"
#include "game/dating/model/Events.h"
#include "game/dating/views/kit/DatingScreen.h"
#include "game/ui/facade/LaunchSettings.h"
#include "support/DatingApp.h"
#include "support/LocalServer.h"
#include "support/Swiper.h"
#include "support/window/TestWindow.h"
#include "window/bridge/ElementNode.h"

#include <gtest/gtest.h>

#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickWindow>

namespace DatingSim {
namespace {

/// The app in the game's own window, with its keyboard.
struct DatingWindow : testing::Test {
    // Members are destroyed from the last to the first: the window goes before its QML engine, and
    // the app goes after both.
    DatingApp app{{.Prepare = [] { engine::Single<LaunchSettings>().WithGeneralChat = true; }}};
    std::string complaints;
    QQmlEngine qml;
    std::unique_ptr<QQuickWindow> window;

    void SetUp() override {
        app.Enter();
        PrepareEngine(qml, complaints);
        QQmlComponent main(&qml, QUrl("qrc:/qt/qml/Life/App/Main.qml"));
        const auto stage = QVariant::fromValue(ElementNode::Of(engine::Single<ui::Stage>().Root()));
        window.reset(qobject_cast<QQuickWindow*>(main.createWithInitialProperties({{"stage", stage}})));
        // A component that fails to load gives no object, so the QML errors are shown here instead
        // of a crash at the next line.
        ASSERT_TRUE(window) << main.errorString().toStdString();
        window->resize(390, 844);
        window->requestActivate();
        Pass(0.5);
    }
    void TearDown() override { EXPECT_EQ(complaints, ""); }

    // A part of a step counts as a whole one: 0.25 takes three steps of 0.1. The grab at the end
    // renders the window, which also brings the layout up to date for whoever reads sizes and
    // positions next.
    void Pass(double seconds) {
        for (; seconds > 0; seconds -= 0.1) {
            app.Pass(0.1);
            engine::SystemEvents::Run();
        }
        window->grabWindow();
    }
    // With zero seconds the press and the release are sent but no time passes, so several keys can
    // fall into one frame.
    void Key(int key, double seconds = 0.7, const QString& text = {}) {
        for (QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
            QKeyEvent event(type, key, Qt::NoModifier, text);
            QCoreApplication::sendEvent(window.get(), &event);
        }
        if (seconds > 0) Pass(seconds);
    }
    // Searches depth first, the item itself before its children, and gives the first one that has
    // the property, or null.
    static QQuickItem* WithProperty(QQuickItem* item, const char* name) {
        if (item->property(name).isValid()) return item;
        for (QQuickItem* child : item->childItems())
            if (QQuickItem* found = WithProperty(child, name)) return found;
        return nullptr;
    }
};

TEST_F(DatingWindow, CardsFollowTheMouseAndTheKeys) {
    const std::string first = Swiper::OnCard();
    Mouse(*window, QEvent::MouseButtonPress, {300, 300});
    // Five moves, from 280 down to 120, with a step of time after each, so that the card is
    // dragged and does not jump.
    for (double x = 280; x >= 120; x -= 40) {
        Mouse(*window, QEvent::MouseMove, {x, 300});
        Pass(0.1);
    }
    Mouse(*window, QEvent::MouseButtonRelease, {120, 300});
    Pass(0.8);
    const std::string second = Swiper::OnCard();
    EXPECT_NE(second, first);

    Key(Qt::Key_Backspace);
    EXPECT_EQ(Swiper::OnCard(), first);
    const auto isFull = [] { return *Swiper::Reachable<ui::DragArea>("touch")->Parent()->Find("full")->Active; };
    Key(Qt::Key_Up);
    EXPECT_TRUE(isFull());
    Key(Qt::Key_Down);
    EXPECT_FALSE(isFull());
    Tap(*window, {200, 300});
    Pass(0.3);
    EXPECT_TRUE(isFull());
    // The first card is on top again after Backspace, so sending it away by key must bring up the
    // same second card as the drag did.
    Key(Qt::Key_Left);
    EXPECT_EQ(Swiper::OnCard(), second);
}

TEST_F(DatingWindow, EnterSendsPagingKeepsThePlaceAndEscapeClosesWhatIsOnTop) {
    const std::string ann = Swiper::Match(app, "Ann");
    Swiper::FillChat(ann, 100);
    EventSystem::Send<DatingSim_ConnectionRestoredEvent>();
    Pass(0.5);
    const ChatData chat = Swiper::OpenChat(app, ann);
    Pass(0.3);

    QQuickItem* list = WithProperty(window->contentItem(), "fromEnd");
    ASSERT_TRUE(list);
    // How much of the list lies below the visible part: 2000 of content, scrolled to 1400 in a
    // list 600 high, leaves 0, which is the very end.
    const auto below = [&] {
        return list->property("contentHeight").toReal() - list->property("contentY").toReal() - list->height();
    };
    EXPECT_NEAR(below(), 0, 1);
    Key(Qt::Key_PageUp, 0.1);
    // Measured from the end, because older messages are put in above: they change contentY, but
    // not the distance to the end.
    const qreal place = below();
    EXPECT_GT(place, 100);
    // Of the 100 messages, the button brings the count to 60, the wheel at the top to 90, and a
    // drag at the top to 100, where the last load finds only ten more.
    ASSERT_TRUE(app.Press("earlier"));
    Pass(0.5);
    EXPECT_EQ(chat.Messages.Count(), 60u);
    EXPECT_NEAR(below(), place, 1);
    list->setProperty("contentY", 0);
    QWheelEvent wheel({200, 300}, {200, 300}, {}, {0, 120}, Qt::NoButton, Qt::NoModifier, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(window.get(), &wheel);
    Pass(0.5);
    EXPECT_EQ(chat.Messages.Count(), 90u);
    list->setProperty("contentY", 0);
    Mouse(*window, QEvent::MouseButtonPress, {200, 200});
    for (double y = 240; y <= 400; y += 40) Mouse(*window, QEvent::MouseMove, {200, y});
    Mouse(*window, QEvent::MouseButtonRelease, {200, 400});
    Pass(0.5);
    EXPECT_EQ(chat.Messages.Count(), 100u);
    // The drag may have left the list moving, and a press on a moving list stops it instead of
    // reaching what lies there.
    QMetaObject::invokeMethod(list, "cancelFlick");
    Tap(*window, {200, 810}); // the line to write on

    for (const char* words : {"a b", "c"}) { // within one frame each
        for (QChar letter : QString(words)) Key(letter.toUpper().unicode(), 0, letter);
        // The last argument marks a repeat from a key held down. It must send nothing; only the
        // fresh press after it does.
        QKeyEvent held(QEvent::KeyPress, Qt::Key_Return, Qt::NoModifier, {}, true);
        QCoreApplication::sendEvent(window.get(), &held);
        Pass(0.1);
        EXPECT_NE(chat.Messages.Last().Text, words);
        Key(Qt::Key_Return);
        EXPECT_EQ(chat.Messages.Last().Text, words);
    }
    EXPECT_NEAR(below(), 0, 1);

    ASSERT_TRUE(app.Press("gift"));
    Pass(0.4);
    const auto focus = [&] { return window->activeFocusItem()->property("label").toString().toStdString(); };
    // Goes on by Tab until the focused item's label begins with Flower, and gives up after nine
    // stops.
    for (int stop = 0; stop < 9 && !focus().starts_with("Flower"); ++stop) Key(Qt::Key_Tab, 0.1);
    const std::size_t written = chat.Messages.Count();
    // The second Return comes 0.2 seconds after the first. It must not reach the button that has
    // just appeared, so the number of messages stays as it was.
    for (int tap = 0; tap < 2; ++tap) Key(Qt::Key_Return, 0.2);
    Pass(0.5);
    EXPECT_TRUE(HeadlessGame::FindButton("sendGift"));
    EXPECT_EQ(chat.Messages.Count(), written) << "a double tap chose a gift, and did not send it";
    Key(Qt::Key_Escape);
    EXPECT_EQ(CurrentScreenType(), NavigationElementType::DatingSimChatScreen);
    Key(Qt::Key_Escape);
    EXPECT_EQ(CurrentScreenType(), NavigationElementType::DatingSimMainScreen);
}

TEST_F(DatingWindow, TheFocusComesBackFromASheetThatTookIt) {
    ASSERT_TRUE(app.Press("myProfile"));
    Pass(0.6);
    for (int step = 0; step < 3; ++step) Key(Qt::Key_Backtab, 0.1);
    // Kept to compare the item itself: after the sheet closes, the focus must be on this very item
    // and not on one that looks like it.
    const QQuickItem* aboutMe = window->activeFocusItem();
    Key(Qt::Key_Return);
    Key(Qt::Key_A, 0.1, "a");
    Key(Qt::Key_Return);
    EXPECT_EQ(PlayerProfile().Description, "a");
    EXPECT_EQ(window->activeFocusItem(), aboutMe);
}

TEST_F(DatingWindow, WhatAPestWritesIsShownAsItIsAndKeptInBounds) {
    std::atomic<int> fetched = 0;
    // Counts the requests it gets. The picture's address leads here, so a text drawn as rich text
    // would fetch it and raise the count above the zero expected at the end.
    LocalServer trap([&](const auto&) { return ++fetched, LocalServer::Answer{}; });
    const std::string tricks = "<b>{0}%Name:0%\n\nشكرا", picture = "<img src='" + trap.Url() + "'>";
    const std::string pest = Swiper::JoinAsPest(tricks), lurker = Swiper::JoinAsPest(picture);

    // Walks the visible items and checks the texts that carry a pest's marks: the markup must be
    // escaped, the length under 600, and the drawn width within the item and the window. A screen
    // that shows none of them fails too, or a check that found nothing would pass.
    const auto look = [&](const char* where) {
        Pass(0.8);
        int shown = 0;
        const std::function<void(QQuickItem*)> check = [&](QQuickItem* item) {
            if (!item->isVisible()) return;
            for (QQuickItem* child : item->childItems()) check(child);
            const QString text = item->inherits("QQuickText") ? item->property("text").toString() : "";
            if (!text.contains("WWW") && !text.contains("img src")) return;
            ++shown;
            EXPECT_FALSE(text.contains('<')) << where;
            EXPECT_TRUE(text.contains("&lt;img src") || text.contains("&lt;b&gt;{0}%Name:0%")) << where;
            EXPECT_LT(text.size(), 600) << where;
            EXPECT_LE(item->property("contentWidth").toReal(), std::min<qreal>(item->width() + 8, window->width()))
                << where;
        };
        check(window->contentItem());
        EXPECT_GT(shown, 0) << where;
    };
    // A failed ASSERT in a lambda leaves only the lambda; the test itself goes on to the next
    // step.
    const auto tap = [&](const char* button) {
        ASSERT_TRUE(app.Press(button)) << button;
        Pass(0.7);
    };
    const auto tapRow = [](const char* list, const char* button = "button") {
        ASSERT_TRUE(Swiper::Rows(list).back()->Find<ui::Button>(button)->Press()) << list;
    };

    EventSystem::Send(DatingSim_SearchFilterSetEvent{SearchTools::DefaultFilter()}); // players come first
    // Sends cards away until the pest's comes up; an empty name means that the cards ran out, and
    // ends the test.
    for (Pass(0.5); Swiper::OnCard() != pest;) {
        ASSERT_FALSE(Swiper::OnCard().empty());
        Key(Qt::Key_Left);
    }
    look("card");
    tap("switch");
    look("full card");
    tap("likesTab");
    Swiper::OnServer([&](Town& town) {
        for (const std::string& id : {lurker, pest}) town.Like(id, app.MyId());
    });
    look("likes");
    tapRow("likes");
    look("lifted card");
    tap("like");
    look("match");
    tap("close");
    tap("chatsTab");
    look("strip");
    tapRow("matches");
    look("empty chat");
    tap("gift");
    look("gift panel");
    Key(Qt::Key_Escape);
    Key(Qt::Key_Escape);
    // The second text ends in 10,000 letters, so it passes the limit in look only if it is shown
    // cut short.
    const std::vector<std::string> said{"::rich::gift;1;" + tricks + picture,
                                        picture + tricks + std::string(10'000, 'W')};
    for (const std::string& text : said) Swiper::PushMessage(pest, text);
    look("chat list");
    tapRow("chats");
    look("chat");
    Key(Qt::Key_Escape);
    Swiper::PushGift(lurker);
    Pass(0.5);
    look("gift");
    tap("close");
    tap("Carry on");

    Swiper::OnServer([&](Town& town) {
        // Written straight into the room's table, so the texts arrive without passing through the
        // app's own way of sending.
        for (const std::string& text : {said[1], said[0] + "\"searchID\"" + lurker})
            town.Data().Run("INSERT INTO room (sender, text, at) VALUES (?, ?, ?)", {pest, text, Town::Now()});
    });
    tap("roomTab");
    ASSERT_TRUE(PassUntil([] { return Swiper::Rows("messages").size() >= 2; }));
    look("room");
    tapRow("messages", "senderButton");
    look("member");
    EXPECT_EQ(fetched, 0);
}

} // namespace
} // namespace DatingSim
