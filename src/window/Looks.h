#pragma once

class QQmlEngine;

// Fonts, smooth edges and import paths: the same for the game's window, its tests and its pictures. Before the
// application object is made, prepareSurface(); after it, prepareLooks() once and prepareEngine() for every QML engine.
void prepareSurface();
void prepareLooks();
void prepareEngine(QQmlEngine& engine);
