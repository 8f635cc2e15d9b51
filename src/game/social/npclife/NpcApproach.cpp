/*
 * Runs a conversation with one person as a chain of steps and sees to it that its popup queue gets
 * completed. Begin fills an approach and Take runs the first step on it. When a step asks
 * something, Buttons stores a copy of the whole approach in each button, and pressing one resumes
 * from that copy through Stands and Take. The flag _goesOn tells Take whether somebody else now
 * has to complete the queue: a later answer or whoever it was handed to. Anything set on the
 * approach must therefore be set before the question, or the copies lack it.
 */
#include "game/social/npclife/NpcApproach.h"

#include "game/health/DeathSystem.h"
#include "game/model/person/MayCourt.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/NpcRequestPopup.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace {

ActionButtonSettings ButtonThatHides() {
    return {.Title = CommonText("ok"), .Action = [] { NpcApproach::World().Post(HideCurrentPopup{}); }};
}

/// The lines of a card as one: "Sister · 34 · Female". What they are to me is the last line, and comes first.
std::string CaptionOf(std::vector<InfoTextSettings> lines, const Npc& npc) {
    // Without a status there is no such last line, and the order stays as it is.
    if (!npc.RelationshipStatus().empty()) std::ranges::rotate(lines, lines.end() - 1);
    std::string caption;
    for (const InfoTextSettings& line : lines) caption += (caption.empty() ? "" : " · ") + line.Value;
    return caption;
}

} // namespace

// ---------------------------------------------------------------- steps

ecs::World& NpcApproach::World() { return *Vitora::Model::Instance().World(); }

// Goes through the people one by one. The empty entity at the end tests as false, which Stands
// relies on.
ecs::Entity NpcApproach::FindLiving(const std::string& npcId) {
    for (ecs::Entity npc : ecs::Query<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<IsDeathEvent>>(World()))
        if (npc.At<NpcComponent>().Npc->Id == npcId) return npc;
    return {};
}

std::string NpcApproach::TakeQueue(ecs::Entity request) {
    std::string queue;
    Extensions::TryGetPopupQueueId(request, queue);
    return queue;
}

// The approach lives on the stack and outlasts this call only as copies in buttons and popup
// checks. The queue is stored before the people are tested, so that the early return can still
// complete it.
void NpcApproach::Begin(Topic topic, ecs::Entity npc, const Step& step, std::string queue) {
    NpcApproach approach;
    approach._topic = std::move(topic);
    approach._queue = std::move(queue);
    approach.MyEntity = Vitora::Model::Instance().GetFirst<CharacterComponent>();
    approach.NpcEntity = npc;
    if (!approach.MyEntity || !npc || npc.Has<IsDeathEvent>()) return approach.Take({});
    approach.Me = approach.MyEntity.At<CharacterComponent>().Character;
    approach.Other = npc.At<NpcComponent>().Npc;
    approach.Take(step);
}

void NpcApproach::Take(const Step& step) {
    // The copy in a button was taken while this was true. Without the reset, a last step reached
    // through an answer would never complete the queue.
    _goesOn = false;
    if (step) step(*this);
    if (!_goesOn) PopupExtensions::FinishQueue(World(), _queue);
}

// If things have changed, an empty step runs instead, which only completes the queue. The popup
// that was answered is hidden in either case.
void NpcApproach::Resume(const Step& step, PersonalRelationshipType tie) {
    Take(Stands(tie) ? step : Step());
    World().Post(HideCurrentPopup{});
}

// Also refreshes NpcEntity, so a step that follows works with the current entity. Comparing Me
// with the current character makes questions from a former life fail.
bool NpcApproach::Stands(PersonalRelationshipType tie) {
    NpcEntity = FindLiving(Other->Id);
    return NpcEntity && Vitora::Model::Instance().GetCharacter() == Me && (!_courts || MayCourt(*Me, *Other)) &&
           (!_holdsTie || Other->PersonalRelationship() == tie);
}

// Made with the question but asked when the popup's turn comes. Somebody free at the question and
// jailed since does not get it; somebody who was in prison already does. What has happened skips
// the prison and deathbed tests, but not Stands.
std::function<bool()> NpcApproach::WhileItStands(bool hasHappened) const {
    return [asked = *this, tie = Other->PersonalRelationship(), hasHappened, inside = Me->IsPrisoner()]() mutable {
        const bool stands = asked.Stands(tie) &&
                            (hasHappened || (!Death::IsDying(asked.MyEntity) && (inside || !asked.Me->IsPrisoner())));
        // A popup that drops out has no button to carry on the chain, so the queue is completed
        // here.
        if (!stands) asked.Take({});
        return stands;
    };
}

void NpcApproach::OpenQueue() {
    if (_queue.empty()) _queue = BaseObject::NewId();
}

// The flag is set whatever the result, and travels with the copies made for later answers.
bool NpcApproach::Courts() {
    _courts = true;
    return MayCourt(*Me, *Other);
}

// With no request or no queue, _goesOn stays false and Take finishes as usual.
void NpcApproach::HandOver(ecs::Entity request) {
    if (request && !_queue.empty()) request.Put(PopupQueueComponent{HandOverQueue()});
}

// Not a mere getter: whoever calls this takes over the duty to complete the queue.
const std::string& NpcApproach::HandOverQueue() {
    _goesOn = true;
    return _queue;
}

// ---------------------------------------------------------------- words

std::string NpcApproach::Say(const std::string& key, const Speech::Arguments& arguments) const {
    return Speech(*Me, *Other).Say(_topic.Words, key, arguments);
}

std::string NpcApproach::Tell(const std::string& key, const Speech::Arguments& arguments) const {
    return Speech(*Me, *Other).Tell(_topic.Words, key, arguments);
}

void NpcApproach::Diary(const std::string& key, const Speech::Arguments& arguments) const {
    Me->AgeLog.AddRecord(Tell(key, arguments));
}

void NpcApproach::Track(const std::vector<TrackPair>& pairs) {
    Vitora::Model::Instance().GetTracker()->TrackMany(pairs);
}

// ---------------------------------------------------------------- popups

template<class Record> void NpcApproach::Show(Record popup, std::function<bool()> stillFits) const {
    popup.OwnerId = _topic.Name;
    // One that was handed in may have run out in the meantime.
    PopupQueueManager::Instance().CreateQueueIfNotExist(_queue, PopupQueueOrder::NpcEvent);
    ShowPopup next(std::move(popup));
    // Outcome passes no check, so a result is put up without looking at the two people again.
    next.StillFits = std::move(stillFits);
    PopupExtensions::QueueOrPost(World(), _queue, std::move(next));
}

NpcApproach::Answer NpcApproach::Ok(Step then) { return {CommonText("ok"), std::move(then)}; }

std::vector<ActionButtonSettings> NpcApproach::Buttons(std::vector<Answer> answers) {
    // Keeps Take from completing the queue while the question is open.
    _goesOn = true;
    std::vector<ActionButtonSettings> buttons;
    // Each button remembers the tie at the time of the question, for HoldTie. An answer without a
    // step still resumes, and so ends the chain.
    for (Answer& answer : answers)
        buttons.push_back({.Title = std::move(answer.Title),
                           .Action = [asked = *this, then = std::move(answer.Then),
                                      tie = Other->PersonalRelationship()] { NpcApproach(asked).Resume(then, tie); }});
    return buttons;
}

void NpcApproach::ShowFace(Scene scene, std::vector<ActionButtonSettings> buttons) const {
    NpcRequestPopup popup = PopupExtensions::NpcCard({.Header = std::move(scene.Title),
                                                      .Content = std::move(scene.Told),
                                                      .Person = Other,
                                                      .CloseButtonActive = scene.Closable,
                                                      .AnimationType = scene.Face,
                                                      .ActionButtonSettings = std::move(buttons),
                                                      .HapticTypes = HapticPattern::MediumImpact});
    popup.BubbleText = std::move(scene.Said);
    // The lines are taken out of the popup as they go into the caption, so they do not show twice.
    popup.Caption = CaptionOf(std::exchange(popup.InfoTextSettings, {}), *Other);
    Show(std::move(popup), WhileItStands(scene.HasHappened));
}

void NpcApproach::Ask(Scene scene, std::vector<Answer> answers) {
    ShowFace(std::move(scene), Buttons(std::move(answers)));
}

void NpcApproach::Ask(DefaultPopup popup, std::vector<Answer> answers) {
    popup.ActionsSettings = Buttons(std::move(answers));
    Show(std::move(popup), WhileItStands());
}

// Leaves _goesOn alone: the button only hides the popup, and the chain ends with the current step.
void NpcApproach::Notice(Scene scene) {
    scene.HasHappened = true;
    ShowFace(std::move(scene), {ButtonThatHides()});
}

void NpcApproach::Outcome(ResultPopup popup, Step then) {
    // With a next step the queue stays open until the button is pressed.
    popup.ActionsSettings = then ? Buttons({Ok(std::move(then))}) : std::vector{ButtonThatHides()};
    Show(std::move(popup));
}
