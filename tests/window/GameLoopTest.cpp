/*
 * Sets a GameLoop on a real window and checks what reaches the game: leaving, coming back and
 * closing arrive at the views in a fixed order, and a long frame is followed by another update
 * before waiting events get their turn.
 */
#include "window/bridge/GameLoop.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QThread>

#include <csignal>

namespace {

// Writes down what it is told, in order. Heard must be set before the first event arrives.
struct Ear : ui::View {
    std::string* Heard = nullptr;
    void OnFocus(bool has) override { *Heard += has ? "+focus " : "-focus "; }
    void OnPause(bool is) override { *Heard += is ? "+pause " : "-pause "; }
    void OnQuit() override { *Heard += "quit "; }
};

TEST(GameLoop, TellsInOrderThatTheWindowIsLeftComesBackAndCloses) {
    engine::Runtime fresh;
    std::string heard;
    engine::Single<ui::Stage>().Root().Add<Ear>().Heard = &heard;
    QQuickWindow window;
    window.show();
    window.requestActivate();
    QCoreApplication::processEvents();
    GameLoop loop(window);
    window.showMinimized();
    QCoreApplication::processEvents();
    EXPECT_EQ(heard, "-focus +pause ");
    auto& clock = engine::Single<engine::Clock>();
    // Coming back must set the clock right: eight hours behind here, less than a minute off
    // afterwards.
    clock.SetUtcNow(clock.UtcNow() - std::chrono::hours(8)); // the machine has slept
    window.showNormal();
    window.requestActivate();
    QCoreApplication::processEvents();
    EXPECT_EQ(heard, "-focus +pause -pause +focus ");
    EXPECT_LT(std::chrono::abs(std::chrono::system_clock::now() - clock.UtcNow()), std::chrono::minutes(1));
    heard.clear();
    std::raise(SIGTERM);
    QCoreApplication::processEvents();
    EXPECT_EQ(heard.substr(0, 5), "quit ") << "before the window is gone";
    // Gives the signals their default action again, so that one sent during a later test ends the
    // process.
    for (int signal : {SIGTERM, SIGINT, SIGHUP}) std::signal(signal, SIG_DFL);
}

TEST(GameLoop, WhatFollowsFromALongFrameIsInTheSamePicture) {
    engine::Runtime fresh;
    QQuickWindow window;
    GameLoop loop(window);
    int frames = 0, beforeThePicture = 0;
    // Only the first frame sleeps and posts the call. It must find frames at 2, which means that
    // the second update ran before the posted call.
    auto frame = engine::Single<engine::Loop>().Each(engine::Phase::Update, [&] {
        if (++frames > 1) return;
        QThread::msleep(30);
        QMetaObject::invokeMethod(
            &window, [&] { beforeThePicture = frames; }, Qt::QueuedConnection);
    });
    while (!beforeThePicture) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    EXPECT_EQ(beforeThePicture, 2);
    for (int signal : {SIGTERM, SIGINT, SIGHUP}) std::signal(signal, SIG_DFL);
}

} // namespace
