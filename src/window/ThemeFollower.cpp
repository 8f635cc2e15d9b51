#include "ThemeFollower.h"

#include "game/ui/kit/ThemesProvider.h"

#include <QQmlEngine>

ThemeFollower::ThemeFollower(QQmlEngine& engine) : _engine(engine) {
    EventSystem::Subscribe<Messages::ThemeChanged>(this, &ThemeFollower::UpdateTheme);
    UpdateTheme();
}

void ThemeFollower::UpdateTheme() {
    static const int type = qmlTypeId("Life.Theme", 1, 0, "Theme");
    if (auto* theme = _engine.singletonInstance<QObject*>(type)) theme->setProperty("dark", ThemesProvider::isDark());
}
