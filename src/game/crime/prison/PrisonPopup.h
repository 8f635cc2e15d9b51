/*
 * Carries the facts of one sentence to its card; a missing YearsLeft is what makes the view show
 * the word for life.
 */
#pragma once

#include "game/ui/popups/Popup.h"
#include "game/ui/popups/parts/InfoElements.h"

class Person;

/// The card of a sentence.
struct PrisonPopup : Popup {
    std::string Title;
    ui::Sprite Icon;
    std::shared_ptr<Person> Prisoner;
    int YearsServed = 0;
    std::optional<int> YearsLeft; ///< none for life
    std::vector<::InfoTextSettings> InfoTextSettings;
    std::vector<::InfoBarSettings> InfoBarSettings;
    ActionButtonSettings ActionButtonSetting;
};
