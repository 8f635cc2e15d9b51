/*
 * Shows one guilty verdict built wholly from literals, so the popup can be drawn with no trial or
 * character behind it; the sentence is ready-made text, while the bar takes a number.
 */
#include "support/window/PopupSamples.h"

#include "game/crime/court/VerdictPopup.h"

POPUP_SAMPLE(Verdict) {
    return ShowPopup(VerdictPopup{.HeaderText = "The verdict",
                                  .ContentText = "The court adds 3 years. I am back in my cell in time for supper.",
                                  .Icon = "⚖️",
                                  .Lines = {{.Title = "Sentence in all", .Value = "11 years"}},
                                  .Bars = {{.Title = "Authority", .Value = 0.4f}},
                                  .Guilty = true,
                                  .Stamp = "Guilty",
                                  .Ok = {.Title = "OK"}});
}
