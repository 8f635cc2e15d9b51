/*
 * Holds two windows for faults. ErrorPopupView is set up from a queued record and closes by
 * sending Popup_Close. ErrorsPopup is driven directly: SetUp fills it once, ShowPopup slides it
 * in, and ClosePopup or HidePopup ends with the window destroying itself.
 */
#include "game/ui/popups/notices/ErrorPopupView.h"

#include "engine/ui/Stage.h"
#include "game/ui/kit/sound/SoundProvider.h"

using engine::Ease;

REGISTER_POPUP_VIEW(ErrorPopupView);

ErrorPopupView::ErrorPopupView() {
    // The row stays hidden until Setup finds an action to put into it.
    _buttonParent.Active = false;
    _closeButton.OnClick = [this] { Close(); };
}

void ErrorPopupView::Setup(const std::shared_ptr<ErrorPopup>& settings) {
    _hapticTypes = settings->HapticType;
    _headerText = settings->HeaderText;
    _contentText = settings->ContentText;
    // One flag governs the close button, the drag and the tap beside the popup. When it is false,
    // the action button is the way out that remains.
    _closeButton.Interactable = settings->CloseButtonActive;
    _popupDrag.Interactable = settings->CloseButtonActive;
    if (!settings->ActionsSettings.empty()) {
        _buttonParent.Active = true;
        InstantiateActionButton(settings->ActionsSettings.front(), _buttonParent);
    }
    EventSystem::Send(Messages::DarkBack_ButtonState(settings->CloseButtonActive));
}

void ErrorPopupView::Show() {
    PopupView::Show();
    if (_hapticTypes) HapticProvider::Haptic(*_hapticTypes);
}

void ErrorsPopup::SetUp(const std::string& header, const std::string& content,
                        const std::vector<ActionButtonSettings>& buttonSettings, DarkBack* darkBack,
                        bool darkBackEnabled) {
    _headerText = header;
    _contentText = content;
    _darkBack = darkBack;
    IgnoreCloseByDarkBack = true; // that is the background of the game's popups
    for (const ActionButtonSettings& settings : buttonSettings) {
        auto& button = _buttonParent.Add<ActionButtonView>();
        button.SetButton(settings.Title, settings.ShowAdSign);
        button.SetButtonSound(settings.ActionButtonSoundType);
        // The settings are copied into the handler, since the caller's list may be gone when the
        // button is pressed. If both actions are set, the plain one runs first.
        button.Button.OnClick = [this, settings] {
            if (settings.Action) settings.Action();
            if (settings.ActionWithInstance) settings.ActionWithInstance(*this);
        };
    }
    if (!darkBack) return;
    // Stays empty unless the background may be tapped. The handler holds a ui::Ref and tests it,
    // because the popup may be gone by the time of a tap.
    std::function<void()> onTap;
    if (darkBackEnabled)
        onTap = [popup = ui::Ref(this)] {
            if (auto* first = popup ? popup->FindOf<ActionButtonView>() : nullptr) first->Button.Press();
        };
    darkBack->KeepToOwner(std::move(onTap));
}

void ErrorsPopup::ShowPopup() {
    Active = true;
    if (_darkBack) _darkBack->Show();
    SoundProvider::Play(PopupSoundType::Open);
    // Starts one stage height away from its place and then moves to offset zero; HidePopup takes
    // the same way back.
    Offset = {0, ui::Stage::Height};
    MoveTo({}, 0.3, Ease::OutQuart);
}

void ErrorsPopup::ClosePopup(bool animate) {
    if (animate)
        HidePopup();
    else
        Destroy();
}

void ErrorsPopup::HidePopup() {
    // The background is destroyed from its own Hide callback and the window after its own move, so
    // neither waits for the other.
    if (_darkBack) _darkBack->Hide([darkBack = _darkBack] { darkBack->Destroy(); });
    SoundProvider::PlayLoud(PopupSoundType::Close);
    MoveTo({0, ui::Stage::Height}, 0.3, Ease::InQuart).OnDone([this] { Destroy(); });
}
