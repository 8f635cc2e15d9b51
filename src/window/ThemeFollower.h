#pragma once

#include "game/core/EventSystem.h"

class QObject;
class QQmlEngine;

/// Keeps the window's colours with the theme of the game.
class ThemeFollower : public EventListener {
public:
    explicit ThemeFollower(QQmlEngine& engine);

private:
    void UpdateTheme();
    QObject& _theme;
};
