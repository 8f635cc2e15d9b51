/*
 * Shows the gang news with nothing filled in, and one gang event with three ways to answer it.
 */
#include "support/window/PopupSamples.h"

#include "game/crime/gangs/GangsNewContentPreview.h"
#include "game/crime/gangs/events/GangEventPopup.h"

namespace {

POPUP_SAMPLE(GangsNews) { return ShowPopup(GangsNewContentPreview{}); }

POPUP_SAMPLE(GangEventLines) {
    GangEventPopup popup{.HeaderText = "The baker",
                         .ContentText = "The baker has stopped paying. He used to give me the broken biscuits.",
                         .Icon = "🥖",
                         .Patch = "patch:leaf:🐍",
                         .ActionsSettings = {{.Title = "OK"}}};
    // Writes into popup by reference, so every call has to come before ShowPopup. Ways is not set
    // above: the lambda relies on the popup creating it by default. Factors and chance are plain
    // text, and nothing is worked out from the numbers in brackets.
    auto add = [&](const char* text, const char* factors, const char* chance, const char* color) {
        popup.Ways->Variants.push_back(std::make_shared<GangEventPopup::Way>(
            text, color, std::vector<InfoTextSettings>{{"Counts:", factors}, {"Chance:", chance}}));
    };
    add("Make an example of the shop", "Notoriety (41)", "Poor", "coral");
    add("Stand there until he pays", "Strength (55), Standing (38)", "Fair", "gold");
    add("Lose him in the books", "Smarts (72), Kindness (60), Willpower (48)", "Good", "leaf");
    return ShowPopup(popup);
}

} // namespace
