/*
 * The common course of every kind of mischief, from the press of the button to the last popup. A
 * press asks the player first, or brings a blow if the victim has had enough; on "do_it" Begin
 * counts the deed and hands over to the derived class through Done. Done answers with the helpers
 * here, which put words into the diary, a bubble or a popup. Popups shown during one press share a
 * queue: Show opens it when needed, and Button completes it once its action has run.
 */
#include "game/social/work/Mischief.h"

#include "engine/Text.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/social/Fight.h"
#include "game/social/communication/Beating.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

void Mischief::ChangeButtonData(NavigationButtonData& data) {
    data.Title = Title();
    auto me = CurrentCharacter();
    // The description needs both people and is left alone while the button is disabled.
    if (auto npc = CurrentNpc(); me && npc && CommunicationIsEnable())
        data.Description = Speech(*me, *npc).Fill(LocalizationProvider::GetRandom(Values()._text, _kind.Description));
}

// Returns false on every path, since no communication is started: the popup and its buttons do the
// rest.
bool Mischief::CommunicationOnClick() {
    const Scene scene{CharacterFilter.First(), NpcEntity(), CurrentCharacter(), CurrentNpc()};
    if (!scene.Me || !scene.Victim) return false;
    // Comes before the question, so that the blow replaces it. HitBack reads the sound without a
    // test of its own and relies on this one.
    if (_kind.BlowSound && CommunicationUtils::NextIsOverdose(scene.VictimEntity, Type)) {
        HitBack(scene);
        return false;
    }
    // Posted directly and not through Show, so the question joins no queue; the popups that Done
    // shows are the first to need one.
    Home().Post(
        ShowPopup(DefaultPopup{.HeaderText = Title(),
                               .ContentText = Words(scene, _kind.Question, {NameInQuestion(*scene.Victim)}),
                               .Icon = Icon(),
                               .ActionsSettings = {Button(Words(scene, "leave_it")),
                                                   Button(Words(scene, "do_it"), [this, scene] { Begin(scene); })},
                               .HapticType = HapticPattern::Warning,
                               .Accent = "coral"}));
    return false;
}

void Mischief::Begin(const Scene& scene) {
    // The question may have stood open for a while, so both entities are looked at again before
    // anything is counted.
    if (!scene.MyEntity.Has<CharacterComponent>() || !scene.VictimEntity.Has<NpcComponent>()) return;
    if (_kind.BlowSound) {
        const auto* counter = scene.VictimEntity.TryGet<CommunicationCounter>();
        // A victim without a counter yet is passed on as not successful. Even if this press adds
        // the overdose, the deed itself still goes ahead.
        if (CommunicationUtils::UpdateCounter(scene.VictimEntity, Type, counter && counter->Success))
            CommunicationUtils::AddOverdose(scene.VictimEntity, Type);
    }
    Done(scene);
}

void Mischief::HitBack(const Scene& scene) {
    BloodOnScreen::WipeOff();
    BeatUp(Home(), *scene.Me, *scene.Victim, Values()._overclickHealthDec, Values()._minHealth,
           {.Sound = *_kind.BlowSound, .GroundsToSue = false});
    Bubble(scene, "overdose");
    LookHurt(scene);
}

// Without an occupation both casts give null, and the place is Nowhere. Any education that is not
// a school counts as higher.
Mischief::Surroundings Mischief::SurroundingsOf(const Scene& scene) {
    const MainOccupation* occupation = scene.Me->CurrentOccupation.get();
    if (auto* place = dynamic_cast<const EducationService*>(occupation))
        return place->IsSchool() ? Surroundings::School : Surroundings::HigherEducation;
    return dynamic_cast<const SimpleWorkService*>(occupation) ? Surroundings::Job : Surroundings::Nowhere;
}

// ---------------------------------------------------------------- words and faces

std::string Mischief::Words(const Scene& scene, const std::string& key, Speech::Arguments arguments) const {
    // Arguments that are passed in replace the default altogether, so a caller who still needs the
    // name has to include it.
    if (arguments.empty()) arguments.emplace_back(NameOf(*scene.Victim));
    // The first letter is always raised; who puts the result into the middle of another sentence
    // has to lower it again, as Prank does.
    return text::UpperFirst(Speech(*scene.Me, *scene.Victim).Tell(Values()._text, key, arguments));
}

void Mischief::Diary(const Scene& scene, const std::string& key, Speech::Arguments arguments) const {
    scene.Me->AgeLog.AddRecord(Words(scene, key, std::move(arguments)));
}

void Mischief::Bubble(const Scene& scene, const std::string& key) const {
    // An empty text sends nothing, so no empty bubble appears.
    if (std::string text = Speech(*scene.Me, *scene.Victim).Say(Values()._text, key); !text.empty())
        EventSystem::Send(BubbleTextComponent{std::move(text)});
}

void Mischief::LookHurt(const Scene& scene) const {
    CommunicationUtils::PlayReactionAnim(scene.VictimEntity, Values()._overdoseReactionPool, ReactionType::Negative);
}

// ---------------------------------------------------------------- popups

ui::Sprite Mischief::Icon() const { return SettingsProvider::Get<Icons>().IconOf(ElementType); }

// The order matters: the action may show popups, which fill `_queue`, and only then can the queue
// be completed. Completed first, it would miss them, and the queue they open would be left open.
// Emptying the id gives the next press a queue of its own, and the popup that was pressed is
// hidden last.
ActionButtonSettings Mischief::Button(std::string title, std::function<void()> action) {
    return {.Title = std::move(title), .Action = [this, action = std::move(action)] {
                if (action) action();
                if (!_queue.empty()) PopupQueueManager::Instance().MarkAsComplete(std::exchange(_queue, {}));
                Home().Post(HideCurrentPopup{});
            }};
}

void Mischief::Show(ShowPopup popup) {
    // The first popup of a press makes the id and later ones find it, so two calls of Tell in a
    // row follow each other in one queue.
    if (_queue.empty()) _queue = BaseObject::NewId();
    PopupQueueManager::Instance().CreateQueueIfNotExist(_queue, PopupQueueOrder::Notification);
    PopupQueueManager::Instance().AddPopup(_queue, std::move(popup));
}

void Mischief::Insist(std::string content, std::vector<ActionButtonSettings> buttons) {
    DefaultPopup popup{.HeaderText = Title(),
                       .ContentText = std::move(content),
                       .Icon = Icon(),
                       .ActionsSettings = std::move(buttons),
                       .CloseButtonActive = false,
                       .Accent = "coral"};
    // The close button is only one way out; a press on the dark background has to be switched off
    // separately.
    popup.IgnoreCloseByDarkBack = true;
    Show(ShowPopup(std::move(popup)));
}

void Mischief::Tell(std::string content) {
    Show(ShowPopup(DefaultPopup{.HeaderText = Title(),
                                .ContentText = std::move(content),
                                .Icon = Icon(),
                                .ActionsSettings = {Button(CommonText("ok"))},
                                .Accent = "coral"}));
}

void Mischief::TellOfDismissal(std::string content, ui::Sprite icon) {
    // Going home is the button's action, so the player stays on this screen until the news has
    // been confirmed.
    Show(ShowPopup(ResultPopup{.HeaderText = Title(),
                               .ContentText = std::move(content),
                               .Icon = std::move(icon),
                               .Accent = "coral",
                               .ActionsSettings = {Button(CommonText("ok"), [this] { Home().Post(NavigationHome{}); })},
                               .HapticType = HapticPattern::MediumImpact}));
}

void Mischief::FightBack(const Scene& scene, const std::function<void()>& before) {
    // `before` is skipped here too, so nothing tells of a fight that will not take place.
    if (!MayFight(*scene.Me, *scene.Victim)) return Bubble(scene, "overdose");
    if (before) before();
    Home().Post(FightRequestFromNpc{.Npc = scene.Victim});
}
