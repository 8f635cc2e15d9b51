#pragma once

#include "game/core/EventSystem.h"

class QObject;
class QQmlEngine;

/// Keeps the window's colours with the theme of the game.
class ThemeFollower : public EventListener {
public:
    explicit ThemeFollower(QQmlEngine& engine);

    /// Gives `Theme` the hour, and in the second game the colours of its slots.
    static void Show(QObject& theme, bool dark);

private:
    void UpdateTheme();
    QObject& _theme;
};
