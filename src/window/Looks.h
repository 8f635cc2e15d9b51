#pragma once

class QObject;
class QQmlEngine;

// Fonts, smooth edges and import paths: the same for the game's window, its tests and its pictures. Before the
// application object is made, PrepareSurface(); after it, PrepareLooks() once and PrepareEngine() for every QML engine.
void PrepareSurface();
void PrepareLooks();
void PrepareEngine(QQmlEngine& engine);

/// What is `Theme` in the QML of this engine.
QObject& ThemeOf(QQmlEngine& engine);
