/*
 * Looks up colours and pictures by theme and switches the current theme. ThemeSystem turns
 * requests and menu interactions into SetTheme calls, which store the theme and send ThemeChanged;
 * the system then posts a refresh of the action screen's buttons. Lookups fall back instead of
 * failing: a missing theme gives the first one, a missing slot an empty name and a warning.
 */
#include "game/ui/kit/ThemesProvider.h"

#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/navigation/NavigationEvents.h"

#include <algorithm>
#include <set>

using namespace Components::Events;

REGISTER_SETTINGS(ThemesContainer);

namespace {

struct MissingSlots {
    std::set<std::string> Told;
};

// The result is a static string, so the reference outlives the call. The set of names already told
// holds back a second warning for the same theme and slot.
const std::string& Missing(Theme theme, const std::string& slot) {
    static const std::string none;
    const std::string name = reflect::NameOf(theme) + " theme has no " + slot;
    if (engine::Single<MissingSlots>().Told.insert(name).second) engine::LogWarning("the " + name);
    return none;
}

/// Switches day and night from the menu.
class ThemeSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};
    ecs::Filter<ecs::Inc<SetOffDarkTheme>> _setOffDarkTheme{this};

public:
    void Run() override {
        for (ecs::Entity request : _setOffDarkTheme) {
            // Saved before the switch; afterwards the current theme would already be Light and the
            // player's choice lost.
            ThemesProvider::SaveMainTheme(ThemesProvider::CurrentTheme());
            UpdateTheme(Theme::Light);
            // Destroyed so that the next run doesn't handle it again and save Light as the main
            // theme.
            request.Destroy();
        }
        for (ecs::Entity interaction : _interactions)
            if (interaction.At<NavElementInteraction>().Type == NavigationElementType::ThemeMode)
                UpdateTheme(ThemesProvider::isDark() ? Theme::Light : Theme::Dark);
    }

private:
    void UpdateTheme(Theme theme) {
        ThemesProvider::SetTheme(theme);
        Home().Post(RefreshActionScreenButtons{});
    }
};
REGISTER_SYSTEM(ThemeSystem);

} // namespace

const ui::ColorName& ThemeSettings::GetColor(ThemeColorType type) const {
    auto found = std::ranges::find(_color, type, &ColorByColorType::ColorType);
    return found == _color.end() ? Missing(theme, reflect::NameOf(type)) : found->Color;
}

const ui::Sprite& ThemeSettings::GetSprite(ThemeSpriteType type) const {
    auto found = std::ranges::find(_sprite, type, &SpriteBySpriteType::SpriteType);
    return found == _sprite.end() ? Missing(theme, reflect::NameOf(type)) : found->Sprite;
}

const ThemeSettings& ThemesContainer::Find(Theme theme) const {
    auto found = std::ranges::find(_themeSettingsList, theme, &ThemeSettings::theme);
    if (found != _themeSettingsList.end()) return *found;
    static const ThemeSettings none;
    return _themeSettingsList.empty() ? none : _themeSettingsList.front();
}

void ThemesProvider::SetTheme(Theme theme) {
    // Stores the theme of the entry found, not the one asked for: if Dark is wanted and the list
    // holds just Light, the current theme is Light.
    Self()._current = SettingsProvider::Get<ThemesContainer>().Find(theme).theme;
    EventSystem::Send<Messages::ThemeChanged>();
}
