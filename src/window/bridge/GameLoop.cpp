#include "window/bridge/GameLoop.h"

#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"

#include <QDateTime>
#include <QEvent>
#include <QGuiApplication>
#include <QSocketNotifier>

#include <csignal>
#include <sys/socket.h>
#include <unistd.h>

namespace {

constexpr int QuickFrameMs = 16, RestingFrameMs = 66;
constexpr double AwakeAfterInput = 2, AwakeAfterDrawing = 0.07;

int endOfSession[2] = {-1, -1};

/// The frames move the date on, but not while the machine sleeps or the window is held.
void TakeDateFromDevice() {
    auto& clock = engine::Single<engine::Clock>();
    QDateTime now = QDateTime::currentDateTime();
    clock.SetUtcNow(engine::Clock::Moment(std::chrono::milliseconds(now.toMSecsSinceEpoch())));
    clock.ZoneOffset = std::chrono::minutes(now.offsetFromUtc() / 60);
}

} // namespace

GameLoop::GameLoop(QQuickWindow& window) : _window(window) {
    _timer.setTimerType(Qt::PreciseTimer);
    connect(&_timer, &QTimer::timeout, this, &GameLoop::Frame);
    connect(&window, &QWindow::activeChanged, this, &GameLoop::Notice);
    connect(&window, &QWindow::visibilityChanged, this, &GameLoop::Notice);
    connect(&window, &QQuickWindow::afterAnimating, this, [this] { StayAwake(AwakeAfterDrawing); });
    window.installEventFilter(this);
    // Whoever ends the session or the program from outside gets a closed window too, so that the life is saved.
    if (::socketpair(AF_UNIX, SOCK_STREAM, 0, endOfSession) == 0) {
        auto* notifier = new QSocketNotifier(endOfSession[1], QSocketNotifier::Read, this);
        connect(notifier, &QSocketNotifier::activated, &window, &QWindow::close);
        for (int signal : {SIGTERM, SIGINT, SIGHUP})
            std::signal(signal, [](int) { [[maybe_unused]] auto sent = ::write(endOfSession[0], "x", 1); });
    }
    TakeDateFromDevice();
    _since.start();
    _timer.start(QuickFrameMs);
    StayAwake(AwakeAfterInput);
}

void GameLoop::StayAwake(double seconds) {
    _awakeFor = std::max(_awakeFor, seconds);
    if (_timer.interval() != QuickFrameMs) _timer.setInterval(QuickFrameMs);
}

void GameLoop::Frame() {
    // A window that was held for long must not make the game jump.
    double passed = static_cast<double>(_since.nsecsElapsed()) / 1e9, seconds = std::min(passed, 0.1);
    _since.restart();
    engine::Single<engine::Loop>().Advance(seconds);
    // What takes so long is a new life or a new year. Its diary comes with the next frame, and belongs to the same
    // picture.
    if (_since.elapsed() > QuickFrameMs) engine::Single<engine::Loop>().Advance(0);
    if (seconds < passed) TakeDateFromDevice();
    if ((_awakeFor -= seconds) < 0 && _timer.interval() != RestingFrameMs) _timer.setInterval(RestingFrameMs);
}

void GameLoop::Notice() {
    bool paused = _window.visibility() == QWindow::Hidden || _window.visibility() == QWindow::Minimized;
    bool focused = _window.isActive() && !paused;
    auto& stage = engine::Single<ui::Stage>();
    auto focus = [&] {
        if (std::exchange(_focused, focused) == focused) return;
        if (focused) TakeDateFromDevice();
        stage.Focus(focused);
    };
    auto pause = [&] {
        if (std::exchange(_paused, paused) != paused) stage.Pause(paused);
    };
    // Leaving: first the focus goes, then comes the pause. Coming back: the other way round.
    if (paused)
        focus(), pause();
    else
        pause(), focus();
}

bool GameLoop::eventFilter(QObject* watched, QEvent* event) {
    if (event->isInputEvent()) StayAwake(AwakeAfterInput);
    if (watched == &_window && event->type() == QEvent::Close && !std::exchange(_quit, true)) {
        engine::Single<ui::Stage>().Quit();
        _timer.stop();
    }
    return false;
}
