#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/ui/popups/Popup.h"

class Person;

inline const LocalizedText RateUsTexts{"services/RateUs"};

/// Both `Cancel` and `Close` are told whether the popup has slid away already.
struct RateUsPopup : Popup {
    std::shared_ptr<Person> Character;
    /// Gets the place of the chosen star, 0 to 4.
    std::function<void(int)> RateClick;
    std::function<void(bool)> Cancel;
};

struct ThanksPopup : Popup {
    std::shared_ptr<Person> Character;
    std::function<void()> Confirm;
    std::function<void(bool)> Close;
};

namespace Components {

/// On the character, for one run: a good moment to ask.
struct RateUsPoint {};
/// On the character, from the question to the thanks.
struct RateUsDisplayProcess {
    bool Started = false;
};

} // namespace Components
