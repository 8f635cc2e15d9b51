#pragma once

#include <functional>

class QQuickWindow;

/// The whole program: sets the game up, opens its window and returns when that is closed.
int RunProgram(int argc, char** argv, const std::function<void(QQuickWindow&)>& opened = {});
