#include "ThemeFollower.h"

#include "game/ui/kit/ThemesProvider.h"

#include <QQmlComponent>

ThemeFollower::ThemeFollower(QQmlEngine& engine) {
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nimport Life.Theme\nQtObject { property QtObject theme: Theme }", QUrl());
    _holder.reset(component.create());
    if (!_holder) throw std::runtime_error(component.errorString().toStdString());
    EventSystem::Subscribe<Messages::ThemeChanged>(this, &ThemeFollower::UpdateTheme);
    UpdateTheme();
}

ThemeFollower::~ThemeFollower() = default;

void ThemeFollower::UpdateTheme() {
    _holder->property("theme").value<QObject*>()->setProperty("dark", ThemesProvider::isDark());
}
