#pragma once

#include "game/adventure/core/AdventureModel.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/ShowPopup.h"

#include <functional>

namespace Adventure {

// What the island's popups have in common.

template<class Record> void Raise(Record popup) { Island().Send(ShowPopup(std::move(popup))); }

inline void HidePopup() { Island().Send(HideCurrentPopup{}); }

/// A button that hides its popup and then does its work, if it has any.
inline ActionButtonSettings Closing(std::string title, std::function<void()> then = {}) {
    return {.Title = std::move(title), .Action = [then = std::move(then)] {
                HidePopup();
                if (then) then();
            }};
}
/// The answer that Enter gives.
inline ActionButtonSettings Gold(ActionButtonSettings button) {
    button.IsGold = true;
    return button;
}
inline ActionButtonSettings OkButton(std::function<void()> then = {}) {
    return Closing(CommonText("ok"), std::move(then));
}

/// A button that hides the popup and does its work. The cross, the veil, a swipe and the key do the same, and only one
/// of them all.
ActionButtonSettings EveryWayOut(DefaultPopup& popup, std::string title, std::function<void()> then);

} // namespace Adventure
