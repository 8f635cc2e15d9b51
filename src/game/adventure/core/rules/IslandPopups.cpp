/*
 * Ties a button and the closing of its popup to one shared task, whichever of the two comes first.
 */
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/core/EventSystem.h"
#include "game/ui/popups/DefaultPopupView.h"

namespace Adventure {

ActionButtonSettings EveryWayOut(DefaultPopup& popup, std::string title, std::function<void()> then) {
    // Both paths hold the same pointer, and the exchange empties it before the work runs, so a
    // second call finds nothing to do.
    auto once = [due = std::make_shared<std::function<void()>>(std::move(then))] {
        if (auto work = std::exchange(*due, {})) work();
    };
    popup.SetupComplete = [once](DefaultPopupView& view) {
        EventSystem::Subscribe<Messages::Popup_Close>(&view, [once](const auto&) { once(); });
    };
    return Closing(std::move(title), once);
}

} // namespace Adventure
