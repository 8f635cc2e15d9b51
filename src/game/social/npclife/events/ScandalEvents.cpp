/*
 * Plays the two scandals a close partner can raise: cheating found out and an infection passed on.
 * Both lower feelings and may end the couple, by a chance that depends on the partner's
 * conformity. After cheating the character may plead; success leaves a PromiseComponent, and being
 * caught again with it leads to an enemy request instead of another plea.
 */
#include "game/core/Chance.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/events/NpcEventsSettings.h"
#include "game/social/requests/BlockEngagementEvent.h"
#include "game/social/requests/BreakOff.h"
#include "game/social/requests/EnemyRequest.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace NpcEvents {

namespace {

// With bands of 0 to 40 at 0.7 and 41 to 100 at 0.2, a conformity of 30 leaves on a roll below
// 0.7. A value in no band gets 0, which no roll falls below.
bool WantsToLeave(const Npc& partner, const NpcEventsSettings::BreakOffChances& bands) {
    const float conformity = Feelings::Value(partner, ParameterType::Conformity);
    auto band = std::ranges::find_if(bands, [&](const auto& row) { return row.Conformity.Contains(conformity); });
    return Roll() < (band == bands.end() ? 0 : band->Chance);
}

void Leave(NpcApproach& it) { it.HandOver(BreakOff(it.World(), it.Me, it.Other)); }

void LetGo(NpcApproach& it) {
    ShowResult(it, "save_relationship/header", "not_save_relationship/result", NpcEventsSettings::Get()._cheatingIcon);
    // Written before Leave, while the status still names what the partner was.
    it.Diary("not_save_relationship/agelog", {it.Other->PersonalRelationshipStatus()});
    Leave(it);
}

void Prey(NpcApproach& it) {
    const auto& settings = NpcEventsSettings::Get();
    const Npc& partner = *it.Other;
    // Reaching the limit is enough. With a limit of 150, a relationship of 50 and a sympathy of
    // 40, the roll must be at least 60. A failed plea goes straight to the break-off, without the
    // result popup that LetGo shows.
    if (Chance().Real(0, 100) + Feelings::Relationship(partner).Value() + Feelings::Sympathy(partner).Value() <
        settings._cheatingPreyChance)
        return Leave(it);
    ShowResult(it, "save_relationship/header", "save_relationship/result", settings._cheatingIcon);
    it.Diary("save_relationship/agelog", {partner.PersonalRelationshipStatus()});
    it.MyEntity.Put(PromiseComponent{partner.Id});
    // Must be in place before Cool and gone right after it: it covers this loss alone, and later
    // losses count as usual.
    it.NpcEntity.Put(ForgivingComponent{});
    Cool(partner, settings._preyRelationshipDec, settings._preySympathyDec);
    it.NpcEntity.Remove<ForgivingComponent>();
}

void TrySaveRelationship(NpcApproach& it) {
    DefaultPopup choice{.HeaderText = it.Tell("save_relationship/header"),
                        .ContentText = it.Tell("save_relationship/content"),
                        .Icon = NpcEventsSettings::Get()._cheatingIcon,
                        .CloseButtonActive = false,
                        .Accent = "plum"};
    it.Ask(std::move(choice),
           {{it.Tell("not_save_relationship/content"), &LetGo}, {it.Tell("save_relationship/prey"), &Prey}});
}

// A promise already given is looked at first and skips the roll. Without one, a partner who does
// not want to leave stays, and nothing follows but the loss of feelings.
void FaceThePartner(NpcApproach& it) {
    if (it.MyEntity.Has<PromiseComponent>())
        it.HandOver(EnemyRequestComponent{it.Other->Id});
    else if (WantsToLeave(*it.Other, NpcEventsSettings::Get()._cheatingBreakOffChances))
        TrySaveRelationship(it);
}

// Here the loss comes with the answer, before the roll, and there is no plea: whoever wants to
// leave does.
void OwnUpToInfection(NpcApproach& it) {
    const auto& settings = NpcEventsSettings::Get();
    Cool(*it.Other, settings._infectionRelationshipDec, settings._infectionSympathyDec);
    if (WantsToLeave(*it.Other, settings._infectionBreakOffChances)) Leave(it);
}

} // namespace

bool WouldFindOut(const Character& character, const Npc& npc) {
    return npc.IsClosePartner() && Couple::OpenCheating(character, npc.Id);
}

void CatchForCheatingPopup(NpcApproach& it) {
    const auto cheating = Couple::OpenCheating(*it.Me, it.Other->Id);
    // The cheating is looked up again because the event may have waited since it was drawn.
    if (!cheating || !it.Courts()) return;
    // NpcEventHandlerSystem lifts this block in the run after the next new year.
    it.World().Post(BlockEngagementEvent{});
    // Set before the partner is faced, so it holds however the talk ends.
    cheating->Forgiven = true;
    it.Diary("cheating/agelog");
    it.OpenQueue();
    it.HoldTie();
    it.Ask({.Title = it.Tell("cheating/header"),
            .Said = it.Say("cheating/bubble"),
            .Told = it.Tell("cheating/content"),
            .Face = AnimationType::Aggression},
           {NpcApproach::Ok(&FaceThePartner)});
    // The losses may make an enemy, whose notice must not overtake its reason.
    PopupQueueManager::Instance().Update();
    // Falls as soon as the scene is asked; the roll on leaving follows later, with the answer.
    Cool(*it.Other, NpcEventsSettings::Get()._cheatingRelationshipDec, NpcEventsSettings::Get()._cheatingSympathyDec);
}

// RaiseScandal has already made sure of a living close partner who may be courted.
void ScandalOfInfection(NpcApproach& it) {
    it.Diary("infection/agelog");
    it.OpenQueue();
    it.HoldTie();
    it.Ask(
        {.Title = it.Tell("infection/header"), .Said = it.Say("infection/content"), .Face = AnimationType::Aggression},
        {NpcApproach::Ok(&OwnUpToInfection)});
}

} // namespace NpcEvents
