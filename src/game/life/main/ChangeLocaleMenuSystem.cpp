/*
 * Lists the available languages in the game's menu and lets the player switch to another one. The
 * system builds one row per locale when it starts and registers each row with the menu block, next
 * to its own entry. A tap on a row changes nothing yet: it posts a popup into the world, and only
 * the popup's button selects the locale. The row of the language in use is disabled.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/save/SavedLocale.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

// Names the text set in which the popup's header and question are looked up.
struct ChangeLocaleMenuElementSettings : Settings::Base {
    FIELDS(ChangeLocaleMenuElementSettings, _localizedText)
    LocalizedText _localizedText{"core/ChangeLocaleMenuElement"};
};
REGISTER_SETTINGS(ChangeLocaleMenuElementSettings);

namespace {

/// One language in the list. A tap asks, and "ok" begins the game anew in that language.
class ChangeLocaleMenuElement : public INavigationElement {
public:
    ChangeLocaleMenuElement(Locale locale, ecs::World& world) : _locale(std::move(locale)), _world(world) {}

    std::set<NavigationElementType> Types() override { return {NavigationElementType::ChangeLocaleMenuElement}; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool OnClick(NavigationElementType) override {
        const LocalizedText& text = SettingsProvider::Get<ChangeLocaleMenuElementSettings>()._localizedText;
        // The button's action carries its own copy of the locale, so it does not depend on this
        // row still existing when the player answers.
        _world.Post(
            ShowPopup(DefaultPopup{.HeaderText = LocalizationProvider::GetRandom(text, "accepting_pp/header"),
                                   .ContentText = StringUtils::Format(
                                       LocalizationProvider::GetRandom(text, "accepting_pp/text"), {NativeName()}),
                                   .Icon = _locale.Icon,
                                   .ActionsSettings = {{.Title = LocalizationProvider::GetRandom("ok"),
                                                        .Action = [locale = _locale] { SelectLocale(locale); }}}}));
        return false;
    }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType) override {
        // Languages are compared by code, so the icon and native name play no part in deciding
        // which row is disabled.
        bool spoken = _locale.Code == LocalizationProvider::SelectedLocale().Code;
        return NavigationButtonData{.Icon = _locale.Icon,
                                    .Title = NativeName(),
                                    .Description = spoken ? LocalizationProvider::GetRandom("locale_in_use") : "",
                                    .DisableState = spoken};
    }
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType) override { return NavigationScreenData{}; }

private:
    std::string NativeName() const { return Extensions::Capitalize(_locale.NativeName); }
    const Locale _locale;
    ecs::World& _world;
};

/// The entry of the game's menu that lists the languages.
class ChangeLocaleMenuSystem : public NavigationDoor {
    // Owns the rows. The navigation blocks get raw pointers to them, so the rows have to live as
    // long as they are registered.
    std::vector<std::shared_ptr<INavigationElement>> _languages;

public:
    ChangeLocaleMenuSystem() : NavigationDoor(NavigationBlockType::Menu, {NavigationElementType::ChangeLocaleMenu}) {}

    void Init() override {
        _languages.clear();
        for (const Locale& locale : LocalizationProvider::AvailableLocales()) {
            // A row keeps a reference to the world, not a copy, and must not outlive it.
            _languages.push_back(std::make_shared<ChangeLocaleMenuElement>(locale, Home()));
            NavigationUtils::RegisterElement(_blocks, NavigationBlockType::Menu, _languages.back().get());
        }
        NavigationDoor::Init();
    }

    // With a single locale there is nothing to choose, so the entry is enabled from two upwards.
    bool IsEnable(NavigationElementType) override { return LocalizationProvider::AvailableLocales().size() > 1; }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool OnClick(NavigationElementType type) override { return Types().contains(type); }
};
REGISTER_SYSTEM(ChangeLocaleMenuSystem);

} // namespace
