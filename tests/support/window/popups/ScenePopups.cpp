/*
 * Puts every kind of element this popup offers here into a single scene: texts, a price, bars, a
 * dropdown, a slider and buttons, one of them with an ad sign.
 */
#include "support/window/PopupSamples.h"

#include "game/stories/autoactivity/AutoActivityPopup.h"

namespace {

POPUP_SAMPLE(SceneWithEveryElement) {
    AutoActivityPopup popup;
    popup.Header = "A stall at the fair";
    popup.Content = "The man has one of everything.";
    popup.Icon = "🎪";
    popup.Accent = "rose";
    popup.InfoTextSettings = {{"Open", "until dusk"}};
    popup.InfoPriceSettings = {{"One go", "4500"}};
    popup.InfoBarSettings = {{.Title = "Stress", .Value = 0.7f, .InvertValue = true}};
    popup.TwoSidesBarSettings = {{"", "Luck", "Worse", "Better", 0.6f, TwoSidesBarType::Better}};
    // The popup shares this dropdown through the pointer. DefaultIndex 0 names the first entry
    // added, so it needs the Add before it to point at anything.
    auto prize = std::make_shared<DropdownSettings<int>>("prize");
    prize->Title = "What I aim at";
    prize->Add("The large bear", 1);
    prize->DefaultIndex = 0;
    popup.DropdownSettings = {prize};
    popup.SliderSettings = {{"MoneySlider", 1, 10, 10}};
    popup.ActionsSettings = {{.Title = "Throw"}, {.Title = "Ask for the trick", .ShowAdSign = true}, {.Title = "Go"}};
    return ShowPopup(popup);
}

} // namespace
