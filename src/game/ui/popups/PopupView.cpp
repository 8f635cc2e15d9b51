/*
 * Builds a popup's buttons from their settings and keeps the table that leads from a record's type
 * to the maker of its view. A press on an action button goes through CallButtonClick, which runs
 * the button's actions and then reports the press to Vitora::Model. The order matters: SetupRecord
 * lets the view add its buttons first and calls GildOnlyButton last, since that relies on the
 * count gathered meanwhile.
 */
#include "game/ui/popups/PopupView.h"

#include "game/core/Choice.h"
#include "game/ui/facade/Model.h"

namespace {

void Fill(ActionButtonView& view, const ActionButtonSettings& button) {
    view.SetIconWithValue(button.ShowIconWithValue);
    if (button.ShowIconWithValue) {
        view.SetIcon(button.Icon);
        view.SetValue(button.Value);
    }
    view.SetButton(button.Title, button.ShowAdSign);
}

// A static inside a function is built at its first use, so views that register during static
// initialisation find the map whatever the order of their source files.
std::map<std::type_index, PopupTemplates::Maker>& Templates() {
    static std::map<std::type_index, PopupTemplates::Maker> templates;
    return templates;
}

} // namespace

ActionButtonView& PopupWithButtons::InstantiateActionButton(const ActionButtonSettings& button, ui::Element& parent) {
    ActionButtonView& view = button.IsGold ? parent.Add<ActionButtonGoldView>() : parent.Add<ActionButtonView>();
    Fill(view, button);
    view.SetTooDear(button.TooDear);
    view.SetButtonSound(button.ActionButtonSoundType);
    // The settings are copied into the handler, because the press comes long after this reference
    // has ended.
    view.Button.OnClick = [this, button] { CallButtonClick(button); };
    _wideButton = &view;
    ++_buttonsCount;
    return view;
}

ActionButtonView& PopupWithButtons::InstantiateActionButtonMini(const ActionButtonSettings& button,
                                                                ui::Element& parent) {
    ActionButtonView* view;
    if (button.IsGold || button.IsGang) {
        // Gold wins when both flags are set. These views take just the title, without icon or
        // value.
        ActionButtonMiniGoldView& golden =
            button.IsGold ? parent.Add<ActionButtonMiniGoldView>() : parent.Add<ActionButtonMiniGangView>();
        golden.SetButton(button.Title);
        view = &golden;
    } else {
        view = &parent.Add<ActionButtonMiniView>();
        Fill(*view, button);
    }
    view->SetTooDear(button.TooDear);
    view->SetButtonSound(button.ActionButtonSoundType);
    view->Button.OnClick = [this, button] { CallButtonClick(button); };
    ++_buttonsCount;
    return *view;
}

ButtonWithPriceView& PopupWithButtons::InstantiateActionButtonWithPrice(const ButtonWithPriceSettings& button,
                                                                        ui::Element& parent) {
    auto& view = parent.Add<ButtonWithPriceView>();
    view.SetData(button.Title, button.PriceValue);
    view.Button.OnClick = button.Action;
    ++_buttonsCount;
    return view;
}

ActionButtonView& PopupWithButtons::InstantiateRandomActionButtonMini(std::vector<ActionButtonSettings> buttons,
                                                                      ui::Element& parent) {
    auto& view = parent.Add<RandomActionButtonMiniView>();
    view.Button.OnClick = [this, buttons = std::move(buttons)] {
        CallButtonClick(Extensions::GetRandomElement(buttons));
    };
    return view;
}

// One wide button turns gold, which also makes it the answer for PopupLayer::Confirm. A wide one
// beside a priced one makes the count 2, and a lone small one leaves _wideButton null; neither
// case changes a colour.
void PopupWithButtons::GildOnlyButton() {
    if (_buttonsCount == 1 && _wideButton) _wideButton->Button.Color = "gold";
}

void PopupWithButtons::CallButtonClick(const ActionButtonSettings& button) {
    if (button.Action) button.Action();
    if (button.ActionWithInstance) button.ActionWithInstance(*this);
    Vitora::Model::Instance().Send(PopupButtonClick{*this, button.Id});
}

bool PopupTemplates::Add(std::type_index record, Maker maker) {
    // The first maker for a record stays; a second one is dropped and the result is false.
    return Templates().emplace(record, std::move(maker)).second;
}

const PopupTemplates::Maker* PopupTemplates::Find(std::type_index record) {
    auto found = Templates().find(record);
    return found == Templates().end() ? nullptr : &found->second;
}

const std::map<std::type_index, PopupTemplates::Maker>& PopupTemplates::All() { return Templates(); }
