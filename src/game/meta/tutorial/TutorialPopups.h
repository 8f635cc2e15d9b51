#pragma once

#include "game/ui/popups/Popup.h"

class Character;

// A newcomer picks the first character from a few faces.

struct TutorialStartPopup : Popup {
    std::string FirstStepTitle, FirstStepContentText, FirstStepMaleText, FirstStepFemaleText, SecondStepTitle;
};
/// The steps follow it, instead of the four pages.
struct NewTutorialStartPopup : Popup {
    std::string FirstStepTitle, FirstStepContentText, FirstStepMaleText, FirstStepFemaleText, SecondStepTitle;
};
struct TutorialStartPopupVT2 : Popup {
    std::string FirstStepTitle, FirstStepContentText, FirstStepButtonText, SecondStepTitle;
};

/// Four pages about the main screen, for a newborn.
struct TutorialMainScreenPopup : Popup {
    std::shared_ptr<::Character> Character;
};

namespace Tutorial {

/// What the start screen does for a newcomer: asks for the start popup of the tutorial in use.
void Begin();
NewTutorialStartPopup NewStartPopup();
TutorialStartPopup OldStartPopup();
TutorialStartPopupVT2 OldStartPopupVT2();

} // namespace Tutorial
