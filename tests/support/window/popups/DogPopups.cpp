/*
 * Shows the result of one litter, with a row for each parent and the counts below; the figures are
 * plain text, so nothing checks that the share of 4 fits the 5 born.
 */
#include "support/window/PopupSamples.h"

#include "game/pets/DogReproduction.h"

namespace {

POPUP_SAMPLE(DogLitter) {
    DogReproductionResultPopup popup;
    popup.HeaderText = "Puppies";
    popup.ContentText = "I counted one more, but that was a slipper.";
    popup.Accent = "leaf";
    popup.DogsReproductionSetting = {{"dog:Poodle/Adult/1", "cup:gold/1", "Mother", "Mabel", "Poodle", "mine"},
                                     {"dog:Dachshund/Adult/2", "cup:bronze/0", "Father", "Otto", "Dachshund", ""}};
    popup.InfoTextSettings = {{"Born", "5"}, {"My share", "4"}};
    popup.ActionsSettings = {{.Title = "OK"}};
    return ShowPopup(popup);
}

} // namespace
