/*
 * Plays the return of a former partner, from the message to what comes of it. ExAskSex asks, and a
 * refusal ends in IgnoreEx; agreement leads through ActionWithEx to a taunt, a walk, a date or the
 * choice of protection. That last choice hands the queue to SexAct. EnjoyPopup tells of a night
 * from its outcome and tracks it in a form that WasANight recognises, which in turn lets
 * WouldComeBack say yes later on.
 */
#include "game/core/Chance.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/events/NpcEventsSettings.h"
#include "game/social/requests/EnemyRequest.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/SexSettings.h"
#include "game/ui/facade/Model.h"

// The names are part of text keys, as in "ex_action/agelog/Walk", so renaming one means renaming
// its text.
ENUM(ExActionType, Sex, Date, Walk, Bully)

namespace NpcEvents {

namespace {

void AgelogExAction(const NpcApproach& it, ExActionType type) {
    it.Diary("ex_action/agelog", {it.Tell("ex_action/agelog/" + reflect::NameOf(type))});
}

// Shows the result without a further step, so the queue is completed on return.
void IgnoreEx(NpcApproach& it) {
    const auto& settings = NpcEventsSettings::Get();
    it.Diary("ex_ask/ignore/agelog");
    ShowResult(it, "ex_ask/header", "ex_ask/ignore/result", settings._exIcon);
    Cool(*it.Other, settings._exAskRelationshipDec, settings._exAskSympathyDec);
}

void TauntEx(NpcApproach& it) {
    const auto& settings = NpcEventsSettings::Get();
    AgelogExAction(it, ExActionType::Bully);
    ShowResult(it, "ex_action/header", "ex_action/taunt/result", settings._bullyIcon);
    // After the result, so that the new enmity follows it in the queue. If the roll fails, nothing
    // is handed over and the chain ends here.
    if (Roll() < settings._exBecameEnemyChance) it.HandOver(Components::EnemyRequestComponent{it.Other->Id});
}

void WalkWithEx(NpcApproach& it) {
    const auto& settings = NpcEventsSettings::Get();
    AgelogExAction(it, ExActionType::Walk);
    ShowResult(it, "ex_action/header", "ex_action/walk/result", settings._walkIcon);
    Warm(*it.Other, settings._exTalkRelationshipInc, settings._exTalkSympathyInc);
}

void DateEx(NpcApproach& it) {
    const auto& settings = NpcEventsSettings::Get();
    AgelogExAction(it, ExActionType::Date);
    ShowResult(it, "ex_action/header", "ex_action/date/result", settings._dateIcon);
    Warm(*it.Other, settings._exDateRelationshipInc, settings._exDateSympathyInc);
}

// The answers keep a reference to act, which therefore has to outlive the open popups.
void ChooseTypeSexPopUp(NpcApproach& it, SexAct& act) {
    AgelogExAction(it, ExActionType::Sex);
    auto answer = [&](const char* key, TypeSex type) -> NpcApproach::Answer {
        // HandOverQueue also tells the approach that the chain goes on, so the queue is not
        // completed under the act that has just begun.
        return {it.Tell(key),
                [&act, type](NpcApproach& next) { act.Begin(*next.Me, *next.Other, type, next.HandOverQueue()); }};
    };
    DefaultPopup choice{.HeaderText = it.Tell("choose_sex_type/header"),
                        .ContentText = it.Tell("typeSex", {it.Other->FullName()}),
                        .Icon = SettingsProvider::Get<SexSettings>()._activityIcon,
                        .Accent = "rose"};
    it.Ask(std::move(choice),
           {answer("btn/protected", TypeSex::ProtectedSex), answer("btn/unprotected", TypeSex::UnProtectedSex)});
}

void ActionWithEx(NpcApproach& it, SexAct& act) {
    it.Diary("ex_ask/agelog");
    const NpcApproach::Scene meeting{
        .Title = it.Tell("ex_action/header"), .Told = it.Tell("ex_action/content"), .Face = AnimationType::Smile};
    // Two of the paths need act and are wrapped in lambdas; the others are plain steps.
    it.Ask(meeting, {{it.Tell("ex_action/sex"), [&act](NpcApproach& next) { ChooseTypeSexPopUp(next, act); }},
                     {it.Tell("ex_action/taunt"), &TauntEx},
                     {it.Tell("ex_action/walk"), &WalkWithEx},
                     {it.Tell("ex_action/date"), &DateEx}});
}

/// A question that was refused is tracked by the same name as a night; of those that the player asks, only real ones
/// tell of the protection.
bool WasANight(const GroupedTracksData& event) {
    // Events with a protection entry count, and so do those without an initiator, such as the one
    // EnjoyPopup tracks. One with an initiator but no protection was only a question.
    return event.Has({TrackPairKey::LifeEventType, LifeEventType::NpcCommunication}) &&
           event.Has({TrackPairKey::NpcCommunicationType, NpcCommunicationType::Sex}) &&
           (!event.Get(TrackPairKey::ProtectionSexType).empty() ||
            event.Get(TrackPairKey::InitiatorCommunication).empty());
}

} // namespace

// Being an ex is not enough: at least one night must be on record. The tracker is searched only
// after the cheaper tests.
bool WouldComeBack(const Character& character, const Npc& npc) {
    if (npc.PersonalRelationship() != PersonalRelationshipType::Ex || !MayCourt(character, npc)) return false;
    for (const GroupedTracksData& event : Vitora::Model::Instance().GetTracker()->EventsWithNpc(npc.Id))
        if (WasANight(event)) return true;
    return false;
}

void ExAskSex(NpcApproach& it, SexAct& act) {
    // Beyond this test, the call makes each later answer ask again whether the two may be a
    // couple.
    if (!it.Courts()) return;
    it.OpenQueue();
    // If they are no longer exes when an answer is given, it is dropped.
    it.HoldTie();
    const NpcApproach::Scene message{
        .Title = it.Tell("ex_ask/header"), .Said = it.Say("ex_ask/content"), .Face = AnimationType::Woos};
    it.Ask(message, {{it.Tell("ex_ask/decline"), &IgnoreEx},
                     {it.Tell("ex_ask/agree"), [&act](NpcApproach& next) { ActionWithEx(next, act); }}});
}

void EnjoyPopup(NpcApproach& it, const SexAct::Outcome& night) {
    // Comes first, so that nothing is tracked or shown if the two did not become lovers.
    if (!Couple::MakeLover(*it.Me, *it.Other)) return;
    it.Other->FlirtProgress.FlirtResult = 1;
    it.Track({it.Who(),
              {TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
              {TrackPairKey::NpcCommunicationType, NpcCommunicationType::Sex}});
    it.Outcome({.HeaderText = it.Tell("enjoyment/header"),
                .ContentText = it.Tell("love/title", {" " + it.Other->FullName()}),
                .Icon = NpcEventsSettings::Get()._sexIcon,
                .Accent = "rose",
                .InfoBarSettings = SexAct::EnjoymentBars(night, *it.Other)});
}

} // namespace NpcEvents
