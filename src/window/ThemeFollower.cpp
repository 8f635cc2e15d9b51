#include "window/ThemeFollower.h"

#include "game/ui/kit/ThemesProvider.h"
#include "window/Looks.h"

#include <QVariant>

ThemeFollower::ThemeFollower(QQmlEngine& engine) : _theme(ThemeOf(engine)) {
    EventSystem::Subscribe<Messages::ThemeChanged>(this, &ThemeFollower::UpdateTheme);
    UpdateTheme();
}

void ThemeFollower::UpdateTheme() { _theme.setProperty("dark", ThemesProvider::isDark()); }
