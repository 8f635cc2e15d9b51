/*
 * Registers a habit with the bot: five editors get an entry of 0.15 in its visits, and a handler
 * is set for the habit's own screen. The handler reaches the tabs, goes through them trying
 * controls by chance, and ends by pressing "apply". It returns false only when the screen has no
 * tabs element.
 */
#include "game/ui/screens/ScreenManager.h"
#include "support/bot/Player.h"

namespace {

/// Turns the pages up to the looks, opens every tab, tries something on in each, and keeps it.
bool TryEverythingOn(bot::Player& player) {
    ui::Ref<Screen> screen = ScreenManager::Instance().CurrentScreen();
    ui::Element* tabs = screen->Find("tabs");
    if (!tabs) return false;
    // Presses "apply" twice at most and stops as soon as the tabs are active, so tabs that show at
    // once cost no press.
    for (int page = 0; page < 2 && !tabs->ActiveInHierarchy(); ++page) {
        player.Press("apply");
        player.Wait(0.6);
    }
    // The buttons are looked up anew in each round, so bound and index fit the children of that
    // moment. An empty screen reference ends the loop.
    for (std::size_t place = 0; screen && place < tabs->Find("buttons")->Children().size(); ++place) {
        ui::Element* tab = tabs->Find("buttons")->Children()[place];
        if (!tab->ActiveInHierarchy()) continue;
        player.Act(*tab->Find<ui::Toggle>("button"));
        for (ui::Pressable* control : {screen->Find("variants")->Find<ui::Pressable>("right"),
                                       screen->Find("colors")->Find<ui::Pressable>("slider")})
            if (control->ActiveInHierarchy() && control->Interactable && player.Sometimes(0.3)) player.Act(*control);
    }
    player.Press("apply");
    return true;
}

} // namespace

HABIT("looks", "opens every editor and every tab, for itself and for everybody it knows") {
    using enum NavigationElementType;
    for (bot::Entry editor : {HairStylist, Barber, Shave, Accessories, EditNpc}) habit.Visits[editor] = 0.15f;
    habit.OnOwnScreen = &TryEverythingOn;
}
