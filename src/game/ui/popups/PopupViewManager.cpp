/*
 * Puts one popup at a time on the screen, with a dark back behind it, and turns taps and keys into
 * answers. ShowPopup finds the parents by tag, makes the view for the record, sets it up, shows it
 * and then removes the popup before it. Presses are blocked while something moves, until
 * PopupAnimationComplete or PopupClosed comes back as an event. PopupLayer supplies the tagged
 * parents and passes the confirm and dismiss keys to the current popup.
 */
#include "game/ui/popups/PopupViewManager.h"

#include "engine/Log.h"
#include "engine/ui/PressGate.h"
#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/looks/Emotions.h"
#include "game/ui/bars/RecentChanges.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/DarkMask.h"
#include "game/ui/kit/sound/SoundProvider.h"

namespace {
constexpr double FadeSeconds = 0.2;

/// The element that carries the tag, looked up again when its scene is gone.
ui::Element* Tagged(ui::Ref<ui::Element>& known, std::string_view tag) {
    if (!known) known = engine::Single<ui::Stage>().FindTagged(tag);
    return known.Get();
}
} // namespace

DarkBack::DarkBack() {
    Covers = true;
    Alpha = 0;
    _spinner.Active = false;
    _backgroundCloseButton.Sound = "none";
    // The tap travels as DarkBack_Click to the popup views that listen, and each decides by
    // IgnoreCloseByDarkBack whether to ask for a close.
    _backgroundCloseButton.OnClick = [this] { Close(); };
    EventSystem::Subscribe<Messages::DarkBack_ButtonState>(this, &DarkBack::SetInteractable);
}

void DarkBack::SetInteractable(const std::shared_ptr<Messages::DarkBack_ButtonState>& state) {
    _backgroundCloseButton.Interactable = state->State;
}

void DarkBack::KeepToOwner(std::function<void()> onTap) {
    EventSystem::Unsubscribe<Messages::DarkBack_ButtonState>(this, &DarkBack::SetInteractable);
    // Must be read before onTap is moved away in the next line. An empty callback makes the dark
    // back deaf to taps.
    _backgroundCloseButton.Interactable = static_cast<bool>(onTap);
    _backgroundCloseButton.OnClick = std::move(onTap);
}

void DarkBack::OnUpdate() {
    const PopupViewManager& popups = PopupViewManager::Instance();
    _spinner.Active = popups.DarkBackOpened() && !popups.HasOpened();
}

void DarkBack::DoFade(float alpha, std::function<void()> callback) {
    // An earlier fade may still be running; two at once would pull Alpha in different directions.
    _fade.Kill();
    _fade = FadeTo(alpha, FadeSeconds);
    if (callback) _fade.OnDone(std::move(callback));
}

PopupLayer::PopupLayer() {
    // PopupViewManager looks its parents and the blocker up by these strings, so a change here
    // needs the same change there.
    _darkBackParent.Tag = "DarkBackParent";
    _popupParent.Tag = "PopupParent";
    _screenDropsParent.Tag = "ScreenDropsParent";
    _blocker.Tag = "PopupBlocker";
    _maskParent.Add<DarkMaskView>();
    _confirm.Sound = _dismiss.Sound = "none";
    _confirm.OnClick = &Confirm;
    _dismiss.OnClick = &Dismiss;
}

void PopupLayer::OnUpdate() {
    _confirm.Interactable = _dismiss.Interactable = PopupViewManager::Instance().HasOpened();
}

namespace {
std::vector<ui::Button*> AnswersOf(const PopupViewBase& popup) {
    std::vector<ui::Button*> answers;
    popup.Each<ActionButtonView>([&](ActionButtonView& answer) { answers.push_back(&answer.Button); });
    return answers;
}

bool Cancels(const ui::Button& answer) {
    return std::ranges::any_of(std::array{"cancel", "no"}, [&](const char* key) {
        // A label may be any of several wordings of the same key, so the text is compared with all
        // of them.
        return std::ranges::count(LocalizationProvider::GetAll(key), *answer.Text) > 0;
    });
}
} // namespace

void PopupLayer::Confirm() {
    PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
    if (!popup || popup->IgnoreConfirmKey) return;
    auto answers = AnswersOf(*popup);
    // A single answer is pressed whatever its colour. Among several the first golden one is taken;
    // with two plain ones nothing happens, as neither is proposed.
    for (ui::Button* answer : answers)
        if (answers.size() == 1 || *answer->Color == "gold") {
            answer->Press();
            return;
        }
}

void PopupLayer::Dismiss() {
    PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
    if (!popup || popup->IgnoreDismissKey) return;
    auto* close = popup->Find<ui::Button>("close");
    // A close button that refuses the press does not end the search; the answers are tried next.
    if (close && close->Press()) return;
    auto answers = AnswersOf(*popup);
    for (ui::Button* answer : answers)
        if ((answers.size() == 1 || Cancels(*answer)) && answer->Press()) return;
}

namespace {
std::set<std::type_index>& KnownRecords() {
    static std::set<std::type_index> records; // filled before the program starts, then only read
    return records;
}
} // namespace

const std::set<std::type_index>& PopupToShow<>::Records() { return KnownRecords(); }
bool PopupToShow<>::Know(std::type_index record) { return KnownRecords().insert(record).second; }

void PopupToShow<>::Show(PopupViewManager& manager, std::type_index type, const std::shared_ptr<void>& record) {
    manager.ShowPopup(type, record);
}

const std::shared_ptr<PopupViewManager>& PopupViewManager::Shared() {
    struct Holder {
        // The manager sits in a shared_ptr, so that a pipeline can hold the same object that
        // Instance returns.
        std::shared_ptr<PopupViewManager> Object = std::make_shared<PopupViewManager>();
    };
    return engine::Single<Holder>().Object;
}

PopupViewManager::PopupViewManager() {
    // Once a popup was told to hide, what is pressed in it or beside it would be meant for the next one.
    engine::Single<ui::PressGate>().Refuses = [](const ui::Element& element) {
        if (!Vitora::Model::Instance().HasHideCurrentPopupComponent()) return false;
        // Walks up from the pressed element, so buttons outside a PopupLayer still work while a
        // popup hides.
        for (const ui::Element* at = &element; at; at = at->Parent())
            if (dynamic_cast<const PopupLayer*>(at)) return true;
        return false;
    };
    engine::Single<SoundProvider>(); // clicks are heard from here on
    engine::Single<RecentChanges>();
    EventSystem::Subscribe<Messages::PopupClosed>(this, &PopupViewManager::OnPopupClosed);
    EventSystem::Subscribe<Messages::PopupAnimationComplete>(this, &PopupViewManager::OnPopupAnimationComplete);
}

std::type_index PopupViewManager::CurrentPopupType() const {
    // This is the dynamic class of the view, not of the record; for that ask the view's ShownType.
    return HasOpened() ? std::type_index(typeid(*_currentPopup)) : typeid(void);
}

void PopupViewManager::Block(bool on) {
    if (ui::Element* blocker = Tagged(_popupBlocker, "PopupBlocker")) blocker->Covers = on;
}

void PopupViewManager::ShowPopup(std::type_index record, const std::shared_ptr<void>& settings) {
    ui::Element* darkBackParent = Tagged(_darkBackParent, "DarkBackParent");
    ui::Element* popupParent = Tagged(_popupParent, "PopupParent");
    // Without a PopupLayer in the scene the call ends here and the record is not kept for later.
    if (!darkBackParent || !popupParent) return;
    // The dark back stays between popups until HideDarkBack, so one popup after another causes no
    // new fade.
    if (!_darkBack) {
        _darkBack = darkBackParent->Add<DarkBack>();
        _darkBack->Show();
    }
    Block(true);
    const PopupTemplates::Maker* maker = PopupTemplates::Find(record);
    if (!maker) throw std::logic_error(std::string("no view shows the popup ") + record.name());
    auto& view = static_cast<PopupViewBase&>(popupParent->Adopt((*maker)()));
    // Set before SetupRecord, so that the view can already ask Shows during its setup. The type
    // must be the record's real one, since the view casts the pointer to it without a check.
    view._shownType = record;
    view._shown = settings;
    view.SetupRecord(settings);
    engine::LogInfo("Popup show " + view.Template() + "\n" + view.SpecificationInfo());
    view.Show();
    // The old popup goes without an animation, and before the assignment below: HideCurrent works
    // on _currentPopup and would otherwise hide the new view.
    HideCurrent(false);
    _currentPopup = view;
}

void PopupViewManager::HideCurrent(bool withAnimation) {
    if (!HasOpened()) return;
    Block(true);
    engine::LogInfo("Popup hide " + _currentPopup->Template());
    // _currentPopup is not cleared here, so HasOpened stays true while the view slides out.
    _currentPopup->Hide(withAnimation);
}

void PopupViewManager::HideDarkBack() {
    // The reference is emptied at once, so DarkBackOpened is false during the fade and a new popup
    // gets a dark back of its own. The old one destroys itself when its fade is done.
    if (DarkBack* fading = std::exchange(_darkBack, {}).Get()) fading->Hide([fading] { fading->Destroy(); });
}

void PopupViewManager::OnPopupClosed() {
    // Faces may still wear the emotion that the closed popup gave them.
    for (ecs::Entity character : Vitora::Model::Instance().GetCharacterEntities())
        character.At<Components::CharacterComponent>().Character->ApplyEmotion(Emotion::Neutral);
    Block(false);
}
