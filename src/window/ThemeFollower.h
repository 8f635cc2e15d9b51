#pragma once

#include "game/core/EventSystem.h"

#include <memory>

class QObject;
class QQmlEngine;

/// Keeps the window's colours with the theme of the game.
class ThemeFollower : public EventListener {
public:
    explicit ThemeFollower(QQmlEngine& engine);
    ~ThemeFollower();

private:
    void UpdateTheme();
    std::unique_ptr<QObject> _holder; ///< names the window's theme, which no type number finds before it is used
};
