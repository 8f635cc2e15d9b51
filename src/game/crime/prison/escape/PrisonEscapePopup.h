#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/underworld/SecurityLevel.h"
#include "game/ui/popups/Popup.h"

#include <memory>

class Person;

/// The maze. It calls one of its two actions, once, and that one hides it.
struct PrisonEscapePopup : Popup {
    std::function<void()> Win, Caught;
    LocalizedText Text;
    std::shared_ptr<Person> Prisoner;
    bool IsTeenPrison = false;
    ::SecurityLevel SecurityLevel = ::SecurityLevel::Minimum;
};
