/*
 * Fills a card in which a person speaks to the player, and picks its look from the face that goes
 * with the words. Setup copies the record into the controls, then SetIcon adds the person, and the
 * number of actions decides the button layout. Show relies on the haptic pattern that Setup
 * stored, so Setup has to come first. Closing goes out as a message; the view does not remove
 * itself.
 */
#include "game/ui/popups/NpcRequestPopup.h"

#include "engine/Log.h"
#include "game/model/looks/Appearance.h"
#include "game/model/looks/LookBook.h"
#include "game/model/occupation/Organization.h"
#include "game/model/person/Person.h"
#include "game/ui/kit/sound/SoundProvider.h"

REGISTER_POPUP_VIEW(NpcRequestPopupView);

namespace {

/// Quarrels, friends, farewells; all else is love.
ui::ColorName StageOf(AnimationType face) {
    using enum AnimationType;
    // IdleAngry sits with the sad faces and gives plum, while Angry gives coral. A face without a
    // case of its own, IdleNeutral included, gives rose.
    switch (face) {
    case Aggression:
    case Angry:
    case EvilLaugh:
    case Indignation:
        return "coral";
    case Funny:
    case Laugh:
    case Smile:
        return "sky";
    case Crying:
    case IdleAngry:
    case IdleNeutralSad:
    case IdleSad:
    case Sad:
        return "plum";
    default:
        return "rose";
    }
}

// Both the occupation and its organization may be absent; either gap gives an empty string, so the
// log line below can be built for anybody.
std::string WorkplaceOf(const Person& person) {
    const auto& occupation = person.CurrentOccupation;
    return occupation && occupation->Organization ? occupation->Organization->Name() : "";
}

} // namespace

NpcRequestPopupView::NpcRequestPopupView() {
    _closeButton.OnClick = [this] { Close(); };
}

void NpcRequestPopupView::Setup(const std::shared_ptr<NpcRequestPopup>& settings) {
    PopupView::Setup(settings);
    _hapticTypes = settings->HapticType;
    _headerText = settings->HeaderText;
    // One flag rules the close button, the drag and, through the message at the end of Setup, the
    // dark back. Change them together, or a popup that demands an answer gets a way out.
    _closeButton.Interactable = settings->CloseButtonActive;
    _popupDrag.Interactable = settings->CloseButtonActive;
    _contentText = settings->ContentText;
    _captionText = settings->Caption;
    _stage.Color = StageOf(settings->AnimationType);
    _bubbleText = settings->BubbleText;
    _bubbleText.Active = !settings->BubbleText.empty();
    // Comes after the texts are set, because SetIcon reads header, bubble and content back from
    // the controls for its log line.
    SetIcon(settings->Person, settings->AnimationType);
    if (!settings->InfoTextSettings.empty()) _infoParent.Add<InfoFrameView>().SetInfoText(settings->InfoTextSettings);
    if (!settings->InfoBarSettings.empty()) _infoParent.Add<BarFrameView>().SetBar(settings->InfoBarSettings);
    // Exactly one action uses the plain list. Three actions give three mini buttons in the grid,
    // and no action at all leaves the empty grid active.
    bool single = settings->ActionsSettings.size() == 1;
    _buttonParent.Active = single;
    _buttonsGridParent.Active = !single;
    for (const ActionButtonSettings& button : settings->ActionsSettings)
        single ? InstantiateActionButton(button, _buttonParent)
               : InstantiateActionButtonMini(button, _buttonsGridParent);
    EventSystem::Send(Messages::DarkBack_ButtonState(settings->CloseButtonActive));
}

// Without a person the icon is still initialized with null, but name and mood are left as they
// were.
void NpcRequestPopupView::SetIcon(const std::shared_ptr<Person>& person, AnimationType animationType) {
    _personIcon.Initialize(person);
    if (!person) return;
    const bool goesByNickname = person->IsPrisoner() && !person->Nickname.empty();
    _nameText = goesByNickname ? person->Nickname : person->FullName();
    // A negative age is only reported; the card is still built.
    if (person->AgeInYears() < 0)
        engine::LogError("Error person age < 0. PopupSettings: \nPerson: Age " + std::to_string(person->AgeInYears()) +
                         ", Occupation " + WorkplaceOf(*person) + "\nHeaderText: " + *_headerText.Value +
                         "\nBubbleText: " + *_bubbleText.Value + "\nContentText: " + *_contentText.Value);
    // This goes to the person, whereas Mood below belongs to the portrait alone.
    person->ApplyEmotion(AnimationUtils::IdentifyIdleForEmotion(animationType));
    // The neutral face, which is the record's default, needs no fixed clip, so the portrait stays
    // as Initialize left it.
    if (animationType == AnimationType::IdleNeutral) return;
    // The portrait would go back to the person's mood after a moment; here it keeps the face that the words need.
    _personIcon.ReleaseResources();
    // The clip depends on age as well as on the face: the same emotion is looked up for the
    // person's stage of life.
    _personIcon.Mood = appearance::LookBook::Current().ClipName(animationType, AppearanceStageOf(person->AgeInYears()));
}

void NpcRequestPopupView::Show() {
    PopupView::Show();
    if (_hapticTypes) HapticProvider::Haptic(*_hapticTypes);
}
