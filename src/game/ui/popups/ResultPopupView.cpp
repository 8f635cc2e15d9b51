/*
 * Fills the view from a ResultPopup and plays its entrance. Setup decides which blocks there are,
 * and Show hands the remaining ones to DoResultPopupAnimation, so Setup has to come first. Closing
 * by the cross goes out as a Popup_Close event, and Hide is called in answer to such a request,
 * not by the button itself.
 */
#include "game/ui/popups/ResultPopupView.h"

#include "game/model/looks/Emotions.h"
#include "game/model/person/Person.h"
#include "game/ui/bars/RecentChanges.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/second/SecondLayout.h"

// This static's initialiser ties ResultPopup to the view; without it ShowPopup would throw for
// that record.
REGISTER_POPUP_VIEW(ResultPopupView);
REGISTER_SETTINGS(ResultSpriteSet);

namespace {
/// The theme may give it a colour of its own.
class ResultFrameView : public InfoFrameView {
    ui::Element _ofResult{this, "ofResult"};

public:
    // Borrows the layout of the base class, so the subclass needs none of its own.
    std::string Template() const override { return "InfoFrameView"; }
};
} // namespace

ResultPopupView::ResultPopupView() {
    // Stays invisible until the animation has shrunk the blocks and sets the root back to 1.
    _root.Scale = 0;
    _closeButton.OnClick = [this] { OnClose(); };
}

void ResultPopupView::Setup(const std::shared_ptr<ResultPopup>& settings) {
    PopupView::Setup(settings);
    _headerText = settings->HeaderText;
    _contentText = settings->ContentText;
    _popupAnimationType = settings->AnimationType;
    _soundType = settings->SoundType;
    _hapticTypes = settings->HapticType;
    _screenDropsAmount = settings->ScreenDropsAmount;
    _closeButton.Active = settings->EnableCloseButton;
    SetupIcon(*settings);
    // Empty lists add no frame, because any child would keep the info block active below.
    if (!settings->InfoTextSettings.empty()) GetInfoFrame().SetInfoText(settings->InfoTextSettings);
    if (!settings->InfoPriceSettings.empty()) GetInfoFrame().SetInfoPrice(settings->InfoPriceSettings);
    if (!settings->InfoBarSettings.empty()) _infoParent.Add<BarFrameView>().SetBar(settings->InfoBarSettings);
    if (!settings->TwoSidesBarSettings.empty())
        _infoParent.Add<TwoSidesBarFrameView>().SetTwoSidesBar(settings->TwoSidesBarSettings);
    for (const ActionButtonSettings& button : settings->ActionsSettings) InstantiateActionButton(button, _buttonParent);
    for (const ButtonWithPriceSettings& button : settings->ButtonWithPriceSettings)
        InstantiateActionButtonWithPrice(button, _buttonParent);
    engine::Single<RecentChanges>().ShowIn(_changes, *settings);
    _infoParent.Active = !_infoParent.Children().empty();
    // An empty block would still cost its turn: four blocks take 0.48 seconds, five take 0.6.
    if (!_infoParent.Active) std::erase(_blocks, &_infoParent);
    // DarkBack is listening by now, as ShowPopup creates it before it sets up the view.
    EventSystem::Send(Messages::DarkBack_ButtonState(false));
}

void ResultPopupView::SetupIcon(const ResultPopup& settings) {
    _icon.Picture = settings.Icon;
    _icon.Color = settings.Accent;
    _personIcon.Active = false;
    const auto& [person, callback] = settings.PersonSettings;
    if (!person) return;
    _icon.Active = false;
    _personIcon.Active = true;
    _personIcon.Initialize(person);
    // The face takes the picture's place in the sequence, so it pops in at the same moment.
    std::ranges::replace(_blocks, static_cast<ui::Element*>(&_icon), static_cast<ui::Element*>(&_personIcon));
    if (!SecondLayout::IsOn()) person->ApplyEmotion(settings.PersonEmotion.first, settings.PersonEmotion.second);
    if (callback) callback(*person);
}

InfoFrameView& ResultPopupView::GetInfoFrame() {
    if (!_infoFrameView) _infoFrameView = &_infoParent.Add<ResultFrameView>();
    return *_infoFrameView;
}

// Does not call the base version, which would slide the whole popup in and play the opening sound.
void ResultPopupView::Show() {
    Active = true;
    if (_hapticTypes) HapticProvider::Haptic(*_hapticTypes);
    if (_popupAnimationType == PopupAnimationType::Punch)
        _screenDrops = ScreenDropsParent::ShowDrops(ScreenDropsType::Blood, _screenDropsAmount);
    DoResultPopupAnimation(_blocks, _root, _soundType);
}

// The argument is ignored: passing false skips the closing animation and its sound.
void ResultPopupView::Hide(bool) {
    PopupView::Hide(false);
    if (_screenDrops) _screenDrops->WipeOff();
}

void ResultPopupView::OnClose(bool ignorePopupQueueCompletion) {
    EventSystem::Send(Messages::Popup_Close(false, ignorePopupQueueCompletion));
}
