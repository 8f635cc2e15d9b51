#include "window/ThemeFollower.h"

#include "engine/Runtime.h"
#include "engine/platform/Preferences.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/kit/ThemesProvider.h"
#include "game/ui/second/SecondLayout.h"
#include "window/Looks.h"
#include "window/bridge/ElementNode.h"

#include <QVariant>

static constexpr const char* NightKey = "by_night";

ThemeFollower::ThemeFollower(QQmlEngine& engine) : _theme(ThemeOf(engine)) {
    EventSystem::Subscribe<Messages::ThemeChanged>(this, &ThemeFollower::UpdateTheme);
    // As it was left, so that a night does not begin with a bright morning. The slots are content, and come when the
    // game has read it.
    _theme.setProperty("dark", ThemesProvider::isDark() || engine::Single<engine::Preferences>().GetInt(NightKey));
}

void ThemeFollower::UpdateTheme() {
    const bool dark = ThemesProvider::isDark();
    auto& kept = engine::Single<engine::Preferences>();
    if (kept.GetInt(NightKey) != dark) kept.Set(NightKey, dark);
    Show(_theme, dark);
}

void ThemeFollower::Show(QObject& theme, bool dark) {
    theme.setProperty("dark", dark);
    theme.setProperty("thousandsMark", markup(CommonText("thousands_mark")));
    theme.setProperty("percentMark", markup(CommonText("percent_mark")));
    theme.setProperty("sumOfMoney", markup(CommonText("sum_of_money")));
    if (!SecondLayout::IsOn()) return;
    QVariantMap colors;
    auto add = [&](auto slot, const std::string& color) {
        const QString name = QString::fromStdString(reflect::NameOf(slot));
        if (name.endsWith("_VT2", Qt::CaseInsensitive) && !color.empty())
            colors[name.chopped(4)] = QString::fromStdString(color);
    };
    const ThemeSettings& settings = SettingsProvider::Get<ThemesContainer>().Find(dark ? Theme::Dark : Theme::Light);
    for (auto slot : reflect::ValuesOf<ThemeColorType>()) add(slot, settings.GetColor(slot));
    // Every picture of a theme is a sheet of paper, and is told by its colour.
    for (auto slot : reflect::ValuesOf<ThemeSpriteType>()) add(slot, settings.GetSprite(slot));
    theme.setProperty("slots", colors);
}
