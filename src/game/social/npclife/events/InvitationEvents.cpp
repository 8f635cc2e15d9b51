/*
 * Lets an NPC invite the character to a shared outing or a date. CountOutings and WouldAskForDate
 * tell the yearly draw who could invite, and are asked again just before the event begins;
 * CooperativeEvent and RomanticDatePopup then put the question. An accepted outing is handed on as
 * a CooperativeFromNpcEvent, while an accepted date asks for its story directly.
 */
#include "game/activities/common/ActivityEvents.h"
#include "game/activities/companion/CoopSettings.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/social/npclife/events/NpcEvents.h"
#include "game/social/npclife/events/NpcEventsSettings.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/social/romance/reactions/ReactionRequests.h"
#include "game/stories/StoryRequests.h"
#include "game/ui/facade/Application.h"
#include "game/ui/navigation/NavigationSettings.h"
#include "game/ui/navigation/NavigationUtils.h"

#include <cstdlib>

using namespace Components;

namespace NpcEvents {

// ---------------------------------------------------------------- an outing

namespace {

/// None for what nobody invites to.
const ICoopActivitySettings* TermsOf(NavigationElementType outing) {
    // The null is filtered out by AllOutings, so the code below may dereference the terms of any
    // outing that came from there.
    if (outing == NavigationElementType::TikTok) return nullptr;
    // An evening at the cinema is asked for on the terms of one at the theatre.
    return ICoopActivitySettings::Of(outing == NavigationElementType::Cinema ? NavigationElementType::Theater : outing);
}

std::vector<NavigationElementType> AllOutings() {
    auto outings = NavigationUtils::GetChildren(NavigationUtils::Blocks(NpcApproach::World()),
                                                NavigationBlockType::Main, NavigationElementType::CooperativeActivity);
    // Keeps the promise that IsOffered and CountOutings rely on: what remains has terms.
    std::erase_if(outings, [](NavigationElementType outing) { return !TermsOf(outing); });
    return outings;
}

/// Who has come to ask is bolder than the menus, but no child invites to a cruise, and a child goes with family only.
bool IsOffered(NavigationElementType outing, const Character& character, const Npc& npc) {
    // Comes before the family shortcut, so being related does not replace the test for adults
    // here.
    if (outing == NavigationElementType::Hitchhiking) return Adults(character, npc);
    const ICoopActivitySettings& terms = *TermsOf(outing);
    if (npc.AgeInYears() < terms._minAge) return false;
    // Family waives the character's own age, not the inviter's. With a _minAge of 12, a parent of
    // 35 may invite a child of 6; a friend of 35 may not, since 6 is below 12.
    if (npc.IsFamilyMember()) return true;
    return outing == NavigationElementType::Vacation ? terms.IsEnable(character, npc)
                                                     : character.AgeInYears() >= terms._minAge;
}

/// Outside the family grown-ups ask grown-ups, and the young whoever is about their age.
bool AreOfOneCrowd(const Character& character, const Npc& npc) {
    // Inclusive: without family ties or two adults, 12 and 15 pass with a gap of 3, 11 and 15 do
    // not.
    static constexpr int Years = 3;
    return npc.IsFamilyMember() || Adults(character, npc) ||
           std::abs(character.AgeInYears() - npc.AgeInYears()) <= Years;
}

} // namespace

// The result is this person's number of lots in the yearly draw, so somebody with four enabled
// outings is four times as likely to be picked as somebody with one. Zero keeps them out, and also
// stops an event chosen earlier from beginning.
int CountOutings(const Character& character, const Npc& npc) {
    if (npc.PersonalRelationship() == PersonalRelationshipType::Enemy) return 0; // nor does an enemy in the family
    if (!AreOfOneCrowd(character, npc)) return 0;
    if (!npc.IsFamilyMember() && !npc.IsFriend() && !Couple::IsRomantic(npc.PersonalRelationship())) return 0;
    // Counts by the full terms of IsEnable, whereas CooperativeEvent picks by IsOffered. The
    // number weighs the person and does not settle which outing it will be.
    return static_cast<int>(std::ranges::count_if(
        AllOutings(), [&](NavigationElementType outing) { return TermsOf(outing)->IsEnable(character, npc); }));
}

// Picks the outing at the moment of asking, from what IsOffered admits then; nothing of it is
// stored when the event is drawn.
void CooperativeEvent(NpcApproach& it) {
    auto outings = AllOutings();
    std::erase_if(outings, [&](NavigationElementType outing) { return !IsOffered(outing, *it.Me, *it.Other); });
    // Leaving before the queue is opened means that nothing has to be closed again, and the random
    // pick below has something to pick from.
    if (outings.empty()) return;
    const NavigationElementType outing = Extensions::GetRandomElement(outings);
    const std::string name = it.Tell("cooperative/" + reflect::NameOf(outing));
    const ui::Sprite icon = SettingsProvider::Get<Icons>().IconOf(outing);
    // Both answers run after this function has returned, so they hold copies of the outing, name
    // and icon and take the approach anew as their parameter.
    auto decline = [icon](NpcApproach& next) {
        next.Diary("cooperative/decline/agelog", {next.Other->PersonalRelationshipStatus()});
        ShowResult(next, "cooperative/header", "cooperative/decline/result", icon);
    };
    auto agree = [outing, name, icon](NpcApproach& next) {
        next.Diary("cooperative/agree/agelog", {name, next.Other->PersonalRelationshipStatus()});
        // If nobody takes the invitation, NpcEventHandlerSystem finishes its popup queue.
        next.HandOver(CooperativeFromNpcEvent{outing, next.Other->Id, icon});
    };
    it.OpenQueue();
    it.HoldTie();
    const NpcApproach::Scene invitation{.Title = it.Tell("cooperative/header"),
                                        .Said = it.Say("cooperative/content", {name}),
                                        .Face = AnimationType::Smile};
    it.Ask(invitation, {{it.Tell("cooperative/decline"), decline}, {it.Tell("cooperative/agree"), agree}});
}

// ---------------------------------------------------------------- a date

namespace {

// Marks a tie without a setting of its own. It is returned unchanged, so DaresToAskForDate may
// compare it exactly.
constexpr float NeverAsks = -1;

// SignificantOther and Lover share one chance; a tie not listed here gets NeverAsks.
float ChanceByTie(PersonalRelationshipType tie) {
    switch (tie) {
    case PersonalRelationshipType::Friend:
        return NpcEventsSettings::Get()._friendInviteChance;
    case PersonalRelationshipType::SignificantOther:
    case PersonalRelationshipType::Lover:
        return NpcEventsSettings::Get()._loversInviteChance;
    case PersonalRelationshipType::Engaged:
        return NpcEventsSettings::Get()._engagedInviteChance;
    default:
        return NeverAsks;
    }
}

// Runs once the character has agreed; the theme of the date is drawn only now, each of the ten
// being one entry in the list.
void GoOnDate(NpcApproach& it) {
    using enum ActionReferenceType;
    static constexpr ActionReferenceType Themes[] = {
        RooftopDateHardLiquor, RooftopDateNoAlcohol,   HorseRiding,           PicnicOnTheGrass,
        PicnicNearWater,       MotorcycleRideCareful,  MotorcycleRideExtreme, CarDateAroundTheCity,
        CarDateCountryside,    CarDateSomewherePrivate};
    RomanticActionsUtils::TryShowStory(it.World(), it.NpcEntity, Extensions::GetRandomElement(Themes));
    it.NpcEntity.Put(ProcessingAutoRomanticActionComponent{});
}

} // namespace

// As lots, true counts as one and false as none. Either parameter may be absent, so the pointers
// are tested before their values are read. Relationship and sympathy must exceed their limits,
// while the required age itself is enough: with a limit of 0.6, exactly 0.6 fails.
bool WouldAskForDate(const Character& character, const Npc& npc) {
    const auto& settings = NpcEventsSettings::Get();
    const Parameter* relationship = npc.Parameters->Get(ParameterType::Relationship);
    const Parameter* sympathy = npc.Parameters->Get(ParameterType::Sympathy);
    return Vitora::Application::IsRomanticEnabled() && relationship && sympathy &&
           relationship->NormalizedValue() > settings._requiredRelationship &&
           sympathy->NormalizedValue() > settings._requiredSympathy && npc.AgeInYears() >= settings._requiredAge &&
           MayCourt(character, npc) && character.BothConnect(npc);
}

// Rolls anew on each call, so ask once per decision.
bool DaresToAskForDate(const Character& character, const Npc& npc) {
    float chance = ChanceByTie(npc.PersonalRelationship());
    if (chance == NeverAsks) {
        // Somebody without a listed tie needs an occupation status towards the character, and then
        // asks at a friend's chance; with an empty status there is no roll at all.
        if (npc.OccupationStatus(character).empty()) return false;
        chance = NpcEventsSettings::Get()._friendInviteChance;
    }
    return Roll() <= chance;
}

void RomanticDatePopup(NpcApproach& it) {
    // The event may have waited since the draw, so courtship is checked again before anything is
    // shown.
    if (!it.Courts()) return;
    it.HoldTie();
    const NpcApproach::Scene invitation{.Title = it.Tell("cooperative/header"),
                                        .Said = it.Say("cooperative/content", {CommonText("activity_date")})};
    // Agreeing is the one answer given, so there is no diary entry or result for a refusal as
    // there is for an outing.
    it.Ask(invitation, {{it.Tell("cooperative/agree"), &GoOnDate}});
}

} // namespace NpcEvents
