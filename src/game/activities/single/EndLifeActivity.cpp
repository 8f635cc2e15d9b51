/*
 * Adds an entry to the menu block that ends the current life after a warning. The flow has two
 * steps: the warning has to be accepted before Stop hands the character's entity to Death::Kill.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/health/DeathSystem.h"
#include "game/ui/popups/DefaultPopupView.h"

struct EndLifeActivitySettings : Settings::Base {
    FIELDS(EndLifeActivitySettings, _text)
    LocalizedText _text{"activities/EndLifeActivity"};
};
REGISTER_SETTINGS(EndLifeActivitySettings);

namespace {

/// Ends the present life from the game's menu.
class EndLifeActivity : public Activity {
public:
    EndLifeActivity() : Activity(Type::MenuEndLife, NavigationBlockType::Menu) {}

private:
    ActivityAbout About(Type) const override {
        return {.Words = SettingsProvider::Get<EndLifeActivitySettings>()._text,
                .Header = "accepting_pp/header",
                .Title = "menu_btn/title",
                .Description = "menu_btn/description"};
    }

    Steps Flow(Visit&) override { return {Ask(&Warn), &Stop}; }

    static DefaultPopup Warn(Visit& visit) {
        // The flag is set on the view while it is being set up, so that the confirm key alone does
        // not accept the warning; what follows cannot be taken back.
        return {.ContentText = visit.Text("accepting_pp/text"),
                .SetupComplete = [](DefaultPopupView& view) { view.IgnoreConfirmKey = true; }};
    }

    /// Of a child the notice only says that a story stops.
    static void Stop(Visit& visit) {
        Death::Kill(visit.MyEntity(), DeathType::Suicide, Adults(visit.Me()) ? "" : visit.Text("story_stops"));
    }
};
REGISTER_SYSTEM(EndLifeActivity);

} // namespace
