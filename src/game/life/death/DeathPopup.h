#pragma once

#include "game/core/EventSystem.h"
#include "game/model/person/Character.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

/// Closes a life: what it was, and the ways on.
struct DeathPopup : Popup {
    std::shared_ptr<::Character> Character;
    std::string Money;
    std::shared_ptr<ITracker> Tracker; ///< of this life
    ::TwoSidesBarSettings TwoSidesBarSettings;
    std::vector<ActionButtonSettings> ActionsSettings;
};

/// What the last page counts.
class DeathScreenSystem {
public:
    /// The last school or study of the life; "-" without one.
    static std::string Educations(const Character& character);
    static std::string ChildrensCounter(const DeathPopup& settings);
    static std::string LoversCounter(const DeathPopup& settings);
    static std::string EnemiesCounter(const DeathPopup& settings);
};

namespace Messages {

/// The dead character wants some years back.
struct DeathScreen_TimeMachineClick : ClassMessage {};
/// Nothing came of it: the last page comes back.
struct TimeMachinePopupClose_AfterDeath : ClassMessage {};

} // namespace Messages
