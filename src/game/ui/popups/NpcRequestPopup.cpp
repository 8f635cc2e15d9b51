#include "game/ui/popups/NpcRequestPopup.h"

#include "engine/Log.h"
#include "game/model/person/Person.h"
#include "game/ui/kit/SoundProvider.h"

REGISTER_POPUP_VIEW(NpcRequestPopupView);

NpcRequestPopupView::NpcRequestPopupView() {
    _closeButton.OnClick = [this] { Close(); };
}

void NpcRequestPopupView::Setup(const std::shared_ptr<NpcRequestPopup>& settings) {
    PopupView::Setup(settings);
    _hapticTypes = settings->HapticType;
    _headerText = settings->HeaderText;
    _closeButton.Interactable = settings->CloseButtonActive;
    _popupDrag.Interactable = settings->CloseButtonActive;
    _contentText = settings->ContentText;
    SetIcon(settings->Person, settings->AnimationType);
    _bubbleText = settings->BubbleText;
    _bubbleText.Active = !settings->BubbleText.empty();
    if (!settings->InfoTextSettings.empty()) _infoParent.Add<InfoFrameView>().SetInfoText(settings->InfoTextSettings);
    if (!settings->InfoBarSettings.empty()) _infoParent.Add<BarFrameView>().SetBar(settings->InfoBarSettings);
    bool single = settings->ActionsSettings.size() == 1;
    _buttonParent.Active = single;
    _buttonsGridParent.Active = !single;
    for (const ActionButtonSettings& button : settings->ActionsSettings)
        single ? InstantiateActionButton(button, _buttonParent)
               : InstantiateActionButtonMini(button, _buttonsGridParent);
    EventSystem::Send(Messages::DarkBack_ButtonState(settings->CloseButtonActive));
}

void NpcRequestPopupView::SetIcon(const std::shared_ptr<Person>& person, AnimationType animationType) {
    _personIcon.Initialize(person);
    if (!person) return;
    _nameText = person->FullName();
    if (person->AgeInYears() < 0)
        engine::LogError("Error person age < 0. PopupSettings: \nPerson: Age " + std::to_string(person->AgeInYears()) +
                         "\nHeaderText: " + *_headerText.Value + "\nContentText: " + *_contentText.Value);
    person->ApplyEmotion(AnimationUtils::IdentifyIdleForEmotion(animationType));
}

void NpcRequestPopupView::Show() {
    PopupView::Show();
    if (_hapticTypes) HapticProvider::Haptic(*_hapticTypes);
}
