/*
 * Supplies the steps, popups and small rules from which club and bar build an evening. Arrive
 * settles whether the companion stays, and later steps ask the visit for that companion again, so
 * it must run before them. Challenge, StandUp and Offer read visit.Met without a test, so a step
 * that brings a stranger has to precede them. Quarrel works through Offend, which may end a tie,
 * and Watcher finds the partner whom a quarrel would be with.
 */
#include "game/activities/night/Night.h"

#include "game/activities/findlove/Strangers.h"
#include "game/core/Choice.h"
#include "game/health/diseases/Diseases.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/social/Fight.h"
#include "game/social/Marriage.h"
#include "game/social/romance/Couple.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/RomanticActionsUtils.h"
#include "game/ui/appearance/FaceSprite.h"
#include "game/ui/facade/Model.h"

using namespace Components;

namespace {

/// Its first letter is Cyrillic, here and in the files of texts.
constexpr const char* ChickenOutKey = "\u0441hicken_out";
// The same bound stands as a plain 100 in RequireAdultStrangers of the settings, so the two must
// change together.
constexpr int OldestAtAVenue = 100;

// Family and work are tested beside the personal tie, so a friend who is also my boss stays out.
// Somebody with an empty relationship status is left out too.
bool GoesOutWithMe(const Npc& npc) {
    const PersonalRelationshipType tie = npc.PersonalRelationship();
    return Adults(npc) && tie != PersonalRelationshipType::Enemy && tie != PersonalRelationshipType::Ex &&
           npc.FamilyRelationship != FamilyRelationshipType::Parent &&
           npc.FamilyRelationship != FamilyRelationshipType::Kid && !npc.IsBoss() && !npc.IsTeacher() &&
           !npc.IsProfessor() && !npc.RelationshipStatus().empty();
}

// The diary entry turns on having a partner at all, even one who didn't come along, and not on the
// companion of the evening.
ResultPopup DeclineTheStranger(Visit& visit) {
    if (ecs::Entity partner = RelationshipUtils::HasRelationship())
        visit.DiaryWith(*partner.At<NpcComponent>().Npc, "hookup_no_agelog_party");
    else
        visit.Diary("hookup_no_agelog_solo");
    return {.ContentText = visit.Text("hookup_no_popup")};
}

} // namespace

namespace Night {

ActivityAbout AboutHouse(const NightHouseSettings& house) {
    return {.MinAge = Tables::Allowed(house.MinAge),
            .Words = house.Text,
            .Title = "title",
            .Description = "description",
            .ForAdults = true,
            .LocksAfter = Tables::Allowed(house.MaxPerYear)};
}

// An empty flow lets the visit go on. The step keeps only the pointer, so the refusal must outlive
// it, as a string literal does.
VisitStep OldEnough(const char* refusal) {
    return [refusal](Visit& visit) {
        return visit.Me().AgeInYears() < visit.About.MinAge ? VisitFlow{VisitSteps::Refuse(refusal)} : VisitFlow{};
    };
}

std::vector<ecs::Entity> Circle() {
    auto people = Vitora::Model::Instance().GetAliveNpcEntities();
    std::erase_if(people, [](ecs::Entity entity) {
        return entity.Has<ServiceNpcComponent>() || !GoesOutWithMe(*entity.At<NpcComponent>().Npc);
    });
    return people;
}

std::shared_ptr<DropdownSettings<>> CompanyDropdown(Visit& visit, std::string_view title, bool mayGoAlone) {
    auto dropdown = std::make_shared<DropdownSettings<Company>>();
    dropdown->Title = visit.Text(title);
    if (mayGoAlone) dropdown->Add(visit.Text("go_alone"), {}, FaceSprite(visit.Me()));
    for (ecs::Entity entity : Circle()) {
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        dropdown->Add(npc.FullNameAndRelationship(), {entity}, FaceSprite(npc));
    }
    return dropdown;
}

void Change(Visit& visit, const std::vector<ParameterRange>& changes) {
    for (const ParameterRange& change : changes) visit.My(change.ParameterType).Inc(change.Range.GetRandom());
}

void RiskStd(Visit& visit, float chance) {
    if (!Tables::Happens(chance)) return;
    // Where no disease is an STD, a hit passes without effect.
    if (auto kinds = DiseasesSettings::Get().KindsOf(DiseaseSettings::DiseasesType::STD); !kinds.empty())
        visit.MyEntity().Put(DiseaseRequest{Diseases::CaseOf(*Extensions::GetRandomElement(kinds))});
}

// Both draws are made before the partner is touched, and the change is applied whether they leave
// or stay.
bool Offend(Npc& partner, const FloatRange& change, float leaves) {
    const float drawn = change.GetRandom();
    const bool left = Tables::Happens(leaves);
    if (left) Couple::Part(partner); // first: a tie that still stands might end a second time, of the loss
    Feelings::Relationship(partner).Inc(drawn);
    return left;
}

} // namespace Night

// A refusal needs both a relationship below MinRelationship and a roll below MinNpcAcceptChance.
// With 40 and 60, a companion at 39 refuses on a roll of 59 and comes along on 60.
VisitFlow Venue::Arrive(Visit& visit) {
    Visits::TrackWithEvent(visit.Id());
    auto companion = visit.CompanionNpc();
    if (!companion || Feelings::Relationship(*companion).Value() >= Values().MinRelationship ||
        RollPercent() >= Values().MinNpcAcceptChance)
        return {};
    // The visit forgets the companion here, so the popup below holds its own pointer to name who
    // refused.
    visit.Companion = {};
    // No cross: the evening is paid for, and goes on.
    return {Ask([companion](Visit& refused) {
        return DefaultPopup{.ContentText = refused.TextWith(*companion, "content_refuse"), .CloseButtonActive = false};
    })};
}

VisitStep Venue::Opponent() { return Stranger<GenerateNpcForFight, NpcForFightComponent>(); }

NpcRequestPopup Venue::Challenge(Visit& visit, std::vector<ActionButtonSettings> answers) {
    return {.ContentText = visit.TextWith(*visit.Met, "fight_request"),
            .Person = visit.Met,
            .AnimationType = AnimationType::IdleAngry,
            .ActionsSettings = std::move(answers)};
}

VisitFlow Venue::StandUp(Visit& visit, bool noWayOut) {
    if (Tables::Happens(Values().FightEnemyChance)) {
        visit.Met->SetPersonalRelationship(PersonalRelationshipType::Enemy);
        Couple::Remember(*visit.Met, PersonalRelationshipType::Enemy);
    }
    return {HandOver(FightRequestFromNpc{.Npc = visit.Met, .Controlled = true, .IsConsequencesDate = noWayOut})};
}

// The button keeps a pointer to this venue, which must still exist when it is pressed. Both ranges
// are positive amounts: by default happiness falls by 2 to 5 and stress rises by 2 to 6.
ActionButtonSettings Venue::ChickenOutButton(Visit& asked) {
    return asked.Button(ChickenOutKey, {Result([this](Visit& visit) {
                            visit.My(ParameterType::Happiness).Dec(Values().HappinessDecRange.GetRandom());
                            visit.My(ParameterType::Stress).Inc(Values().StressIncRange.GetRandom());
                            visit.Diary("fight_request_chicken_agelog");
                            return ResultPopup{.ContentText = visit.Text("fight_request_chicken")};
                        })});
}

// At 25 with a spread of 7, a draw of 18 is lifted to MinHookUpNpcAge, 21 by default. The cap
// comes last and wins: at 98 a draw of 103 becomes 100.
int Venue::AgeOfStranger(const Visit& visit) const {
    const int mine = visit.Me().AgeInYears(), spread = Values().NpcAgeSpread;
    return std::min(std::max(Chance().Whole(mine - spread, mine + spread), Values().MinHookUpNpcAge), OldestAtAVenue);
}

// A yes runs becomeLovers before the accepted step, so that step already finds a lover in
// visit.Met.
NpcRequestPopup Venue::Offer(Visit& visit, Step accepted) {
    Step becomeLovers = [](Visit& met) { Couple::MakeLover(met.Me(), *met.Met); };
    return {.HeaderText = visit.Text("hookup_title"),
            .ContentText = visit.TextWith(*visit.Met, "hookup_content"),
            .Person = visit.Met,
            .InfoTextSettings = RomanticActionsUtils::GetInfoTextSettings(*visit.Met),
            .InfoBarSettings = {Strangers::LooksBar(*visit.Met)},
            .ActionsSettings = {visit.Button("no", {Result(&DeclineTheStranger)}),
                                visit.Button("yes", {becomeLovers, std::move(accepted)})}};
}

// The text is appended, so the caller must have filled the result first. Where the partner stays,
// only the relationship moves.
void Venue::Quarrel(Visit& visit, Npc& partner, const FloatRange& change, float leaves, ResultPopup& result) {
    if (!Night::Offend(partner, change, leaves)) return;
    result.ContentText += " " + visit.TextWith(partner, "night_partner_left");
    visit.DiaryWith(partner, "night_partner_left_agelog");
}

// A friend who came along gives null, and the evening then counts as unwatched.
std::shared_ptr<Npc> Venue::Watcher(const Visit& visit) {
    auto companion = visit.CompanionNpc();
    return companion && Couple::IsRomantic(companion->PersonalRelationship()) ? companion : nullptr;
}
