/*
 * Shows a prisoner serving life and a teenager about to escape; the ages given to Somebody suit
 * the rest of each record.
 */
#include "support/window/PopupSamples.h"
#include "support/window/Somebody.h"

#include "game/crime/prison/PrisonPopup.h"
#include "game/crime/prison/escape/PrisonEscapePopup.h"

namespace {

POPUP_SAMPLE(LifeSentence) {
    // 52 years old with 23 served means a prisoner since 29; change one number and the other has
    // to stay plausible.
    return ShowPopup(PrisonPopup{.Title = "Prison",
                                 .Prisoner = Somebody(52),
                                 .YearsServed = 23,
                                 .InfoTextSettings = {{"Prison", "Leeds Prison"}, {"Sentence", "Life"}},
                                 .InfoBarSettings = {{.Title = "Authority", .Value = 0.6f}},
                                 .ActionButtonSetting = {.Title = "OK"}});
}

POPUP_SAMPLE(EscapeOfATeenager) {
    return ShowPopup(PrisonEscapePopup{.Text = {"crime/PrisonEscape"}, .Prisoner = Somebody(16), .IsTeenPrison = true});
}

} // namespace
