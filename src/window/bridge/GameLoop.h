#pragma once

#include <QElapsedTimer>
#include <QObject>
#include <QQuickWindow>
#include <QTimer>

/// Turns the time that passes into frames of the game, and the window's states into focus, pause and quit notices.
/// While nobody touches the window and nothing moves in it, frames are few.
class GameLoop : public QObject {
    Q_OBJECT
public:
    explicit GameLoop(QQuickWindow& window);
    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    void Frame();
    void Notice();
    /// Frames come quickly for at least so long.
    void StayAwake(double seconds);

    QQuickWindow& _window;
    QTimer _timer;
    QElapsedTimer _since;
    double _awakeFor = 0;
    bool _focused = true, _paused = false, _quit = false;
};
