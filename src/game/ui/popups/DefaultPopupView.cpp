/*
 * Builds the visible popup from a DefaultPopup record and guards its buttons. The constructor
 * hides the optional sections; Setup fills them from the record, shows those with content and
 * calls SetupComplete last. Dropdowns, inputs, cards and toggles are kept in lists as they are
 * added, and later callbacks and checks work on these lists. Missing decides whether a button may
 * act, both for its pale look and for the press itself.
 */
#include "game/ui/popups/DefaultPopupView.h"

#include "game/core/LocalizationProvider.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/popups/parts/PaleUntilReady.h"

REGISTER_POPUP_VIEW(DefaultPopupView);

namespace {
/// At peace, however we last parted.
class RememberedView : public ui::View {
public:
    explicit RememberedView(const std::shared_ptr<Person>& person) {
        _face.Initialize(person);
        person->ApplyEmotion({Emotion::Neutral}, true);
    }

private:
    PersonIcon _face{this, "face"};
};

/// Shakes what has to be chosen or written before this button does anything; none when it is ready.
std::function<void()> Missing(const DefaultPopupView& popup, const ActionButtonSettings& button) {
    // Dropdowns are checked before inputs, and only the first gap is reported: with a dropdown and
    // an input both open, the first press shakes the dropdown, and the input follows once that has
    // a choice. The result holds a raw pointer into the popup, so it must be called while the
    // popup lives.
    if (button.DropdownsChoiceIsRequired)
        for (DropdownWithTitle* dropdown : popup.DropDowns)
            if (!dropdown->HasChoice()) return [dropdown] { dropdown->DoShake(); };
    // Only an empty text counts as missing; a single space passes.
    if (button.InputFieldIsRequired)
        for (InputWithTitle* input : popup.Inputs())
            if (input->Text().empty()) return [input] { input->DoShakeAnimation(); };
    return {};
}
} // namespace

void InfoCardView::SetInfoCards(const InfoCardsSettings& settings, DefaultPopupView& popup) {
    _card.Text = settings.Title;
    _progress = settings.Progress;
    _content = settings.Content;
    _info = settings.Info;
    _icon.Picture = settings.Icon;
    _frame.Active = false;
    // The action is copied, but the popup is held by reference, which works because the card is a
    // child of that popup. Without an action the card gets no click handler.
    if (settings.Action) _card.OnClick = [action = settings.Action, &popup] { action(popup); };
}

DefaultPopupView::DefaultPopupView() {
    // Setup switches a section on only when the record has something for it, so unused ones take
    // no part in the popup.
    for (ui::Element* hidden :
         std::initializer_list<ui::Element*>{&_icon, &_progressParent, &_infoParent, &_cardParent, &_buttonParent,
                                             &_buttonsGridParent, &_toggleListParent})
        hidden->Active = false;
    _closeButton.OnClick = [this] { Close(); };
    EventSystem::Subscribe<Messages::Popup_InputFieldValueChanged>(this, &DefaultPopupView::UpdateInputText);
}

void DefaultPopupView::Setup(const std::shared_ptr<DefaultPopup>& settings) {
    PopupView::Setup(settings);
    _hapticTypes = settings->HapticType;
    _headerText = settings->HeaderText;
    _contentText = settings->ContentText;
    // The close button, the drag and, further down, the dark background all follow this one flag,
    // so no way of closing stays open when the others are shut.
    _closeButton.Interactable = settings->CloseButtonActive;
    _popupDrag.Interactable = settings->CloseButtonActive;
    _icon.Picture = settings->Icon;
    _icon.Color = settings->Accent;
    _icon.Active = !settings->Icon.empty();
    if (settings->Remembered) _stage.Add<RememberedView>(settings->Remembered);
    if (settings->PointProgressScaleSettings) {
        _progressParent.Active = true;
        _progressParent.Add<PointProgressScale>().Setup(*settings->PointProgressScaleSettings);
    }
    if (settings->InfoVariantsSelector) SetupVariants(settings->InfoVariantsSelector);
    // Shares one frame with the lines of the variants and the prices. Whichever comes first
    // creates it, and that fixes its place among the children of _infoParent.
    if (!settings->InfoTextSettings.empty()) GetInfoFrame().SetInfoText(settings->InfoTextSettings);
    if (!settings->InfoPriceSettings.empty()) GetInfoFrame().SetInfoPrice(settings->InfoPriceSettings);
    if (!settings->InfoBarSettings.empty()) _infoParent.Add<BarFrameView>().SetBar(settings->InfoBarSettings);
    // The order matters: Popup_InputFieldValueChanged addresses an input by its position in
    // _inputs.
    for (const InputFieldSettings& input : settings->InputFieldSettings) {
        _inputs.push_back(&_infoParent.Add<InputWithTitle>());
        _inputs.back()->SetData(input);
    }
    for (const InfoCardsSettings& card : settings->InfoCardSettings) {
        CardViews.push_back(&_cardParent.Add<InfoCardView>());
        CardViews.back()->SetInfoCards(card, *this);
    }
    for (const auto& dropdown : settings->DropdownSettings) InstantiateDropdown(dropdown);
    for (const SliderSettings& slider : settings->SliderSettings)
        _infoParent.Add<SliderView>().SetData({}, slider.ConfigurationId, static_cast<float>(slider.MinValue),
                                              static_cast<float>(slider.MaxValue), static_cast<float>(slider.Step));
    // Comes after the dropdowns and inputs, so the readiness check of a button finds complete
    // lists however early it is asked.
    InstantiateButtons(settings->ActionsSettings);
    for (const ToggleSettings& toggle : settings->ToggleSettings) InstantiateToggle(toggle);
    // Variants, lines, prices, bars, inputs, dropdowns and sliders all end up in _infoParent, so
    // this can be decided only after the last of them.
    _infoParent.Active = !_infoParent.Children().empty();
    _cardParent.Active = !CardViews.empty();
    _toggleListParent.Active = !ToggleButtons.empty();
    EventSystem::Send(Messages::DarkBack_ButtonState(settings->CloseButtonActive));
    // Runs last, so the callback finds every part built and its changes are not overwritten by
    // Setup.
    if (settings->SetupComplete) settings->SetupComplete(*this);
}

void DefaultPopupView::Show() {
    PopupView::Show();
    if (_hapticTypes) HapticProvider::Haptic(*_hapticTypes);
}

InfoFrameView& DefaultPopupView::GetInfoFrame() {
    if (!_infoFrameView) _infoFrameView = &_infoParent.Add<InfoFrameView>();
    return *_infoFrameView;
}

void DefaultPopupView::SetupVariants(const std::shared_ptr<InfoVariantsSelector>& selector) {
    if (selector->Variants.empty()) return;
    auto& view = _infoParent.Add<InfoVariantsSelectorView>();
    view.SetData(selector);
    for (const auto& variant : selector->Variants) {
        // A variant without lines keeps its own callbacks untouched.
        if (variant->InfoTextSettings.empty()) continue;
        auto lines = GetInfoFrame().SetInfoText(variant->InfoTextSettings);
        // Wraps a callback: the variant's own one runs first, then its lines are shown or hidden.
        // The frame is held through ui::Ref and tested, so a call after the popup has gone touches
        // no view.
        auto showing = [frame = ui::Ref(GetInfoFrame()), lines](std::function<void()> first, bool value) {
            return [frame, lines, first = std::move(first), value] {
                if (first) first();
                if (frame) frame->SetChildrenActive(lines, value); // the record may outlive its popup
            };
        };
        // Changes the record itself. If it is shown again, the new wrapper goes around the old
        // one, whose frame is gone by then, so that one only passes the call on.
        variant->OnSelected = showing(std::move(variant->OnSelected), true);
        variant->OnDeselected = showing(std::move(variant->OnDeselected), false);
    }
    // Has to follow the wrapping, so that callbacks of the default choice already reach the lines.
    selector->SelectVariant(selector->DefaultIndex);
    view.ShowSelection();
}

void DefaultPopupView::InstantiateDropdown(const std::shared_ptr<DropdownSettings<>>& settings) {
    auto& dropdown = _infoParent.Add<DropdownWithTitle>();
    dropdown.SetData(settings->Id, settings);
    // Set after SetData, so filling in the first value cannot trigger the feature's callback. The
    // position is ignored; the callback gets the popup and can read the value with
    // GetDropdownValue.
    dropdown.OnValueChanged = [this, settings](int) {
        if (settings->OnValueChanged && !Vitora::Model::Instance().HasHideCurrentPopupComponent())
            settings->OnValueChanged(*this);
    };
    DropDowns.push_back(&dropdown);
}

void DefaultPopupView::InstantiateButtons(const std::vector<ActionButtonSettings>& buttons) {
    auto isReady = [this](const ActionButtonSettings& button) {
        // Copies the button, because the check is asked again long after the list passed in here
        // may have gone.
        return [this, button] { return !Missing(*this, button); };
    };
    if (buttons.size() == 1) {
        _buttonParent.Active = true;
        InstantiateActionButton(buttons[0], _buttonParent).Add<PaleUntilReady>(isReady(buttons[0]));
        return;
    }
    _buttonsGridParent.Active = !buttons.empty();
    // Beside "Cancel" there is only one way on: it is the gold one, which Enter presses.
    const bool isOffer = buttons.size() == 2 && buttons[0].Title == CommonText("cancel");
    for (const ActionButtonSettings& button : buttons) {
        ActionButtonView& view = InstantiateActionButtonMini(button, _buttonsGridParent);
        view.Add<PaleUntilReady>(isReady(button));
        // Compares addresses, so the loop must go by reference. "Cancel" has to come first: with
        // "Cancel" and "Buy" the second turns gold, with "Buy" and "Cancel" neither does. Gang
        // buttons keep their own color.
        if (isOffer && &button == &buttons[1] && !button.IsGang) view.Button.Color = "gold";
    }
    // An odd count means three or more here, as a single button has returned above; with none, 0 %
    // 2 is 0 and nothing is added.
    if (buttons.size() % 2 == 1) InstantiateRandomActionButtonMini(buttons, _buttonsGridParent);
}

void DefaultPopupView::InstantiateToggle(const ToggleSettings& settings) {
    auto& toggle = _toggleListParent.Add<ToggleButton>();
    toggle.Id = settings.Id;
    toggle.Toggle.Text = settings.Title;
    toggle.Toggle.On = settings.IsOn;
    // Attached after On is set, so the starting state does not count as a change.
    toggle.Toggle.OnChange = [this, settings](bool on) {
        if (settings.Changed) settings.Changed(*this, settings.Id, on);
    };
    ToggleButtons.push_back(&toggle);
}

void DefaultPopupView::UpdateInputText(const std::shared_ptr<Messages::Popup_InputFieldValueChanged>& message) {
    // An index outside the list is ignored: with two inputs only 0 and 1 are accepted.
    if (message->Index >= 0 && message->Index < static_cast<int>(_inputs.size()))
        _inputs[static_cast<std::size_t>(message->Index)]->UpdateData(message->InputField);
}

void DefaultPopupView::CallButtonClick(const ActionButtonSettings& button) {
    // While something is missing, the press ends in the shake and never reaches the base class, so
    // the button's action does not run.
    if (auto shake = Missing(*this, button)) return shake();
    PopupView::CallButtonClick(button);
}
