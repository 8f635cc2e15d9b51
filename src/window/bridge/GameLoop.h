#pragma once

#include <QElapsedTimer>
#include <QObject>
#include <QQuickWindow>
#include <QTimer>

/// Turns the time that passes into frames of the game, and the window's states into focus, pause and quit notices.
class GameLoop : public QObject {
    Q_OBJECT
public:
    explicit GameLoop(QQuickWindow& window);
    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    void Frame();
    void Notice();

    QQuickWindow& _window;
    QTimer _timer;
    QElapsedTimer _since;
    bool _focused = true, _paused = false, _quit = false;
};
