/*
 * Runs an evening at the club, from the door to a single event. The door, the plan and the payment
 * come first; then Arrive settles the companion, Dance applies the effects of the chosen stay, and
 * Happen draws what the night brings. The visit carries the choices, the companion and the
 * stranger from step to step, while amounts and chances come from the settings. A hook-up and a
 * taken drug find their changes through RowOfEvent and Apply.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/night/Night.h"
#include "game/core/Choice.h"
#include "game/health/addiction/Drugs.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/SexEvents.h"
#include "game/stories/StoryRequests.h"

using namespace Components;

namespace {

class NightClub : public Venue {
public:
    NightClub() : Venue(Type::NightClub) {}

private:
    static const NightClubSettings& S() { return ActivitiesSettings::Get<NightClubSettings>(); }
    const VenueSettings& Values() const override { return S(); }

    // Pay stands before Arrive, so a companion who refuses does so when the entrance is already
    // paid. Dance comes after Arrive, so one who refused has no part in its effects.
    Steps Flow(Visit&) override {
        return {&NightClub::PassTheDoor, Ask(&NightClub::Plan), Pay({.NoMoney = "no_money", .StaysSpent = true}),
                &NightClub::Arrive,      &NightClub::Dance,     &NightClub::Happen};
    }

    // Looks are judged first, so somebody both too plain and too young hears about looks. Exactly
    // MinLooks is enough.
    Steps PassTheDoor(Visit& visit) {
        const bool plain = visit.My(ParameterType::Looks).Value() < S().MinLooks;
        if (!plain && visit.Me().AgeInYears() >= visit.About.MinAge) return {};
        visit.Diary(plain ? "no_looks_agelog" : "no_age_agelog");
        return {Refuse(plain ? "no_looks_popup" : "no_age_popup")};
    }

    DefaultPopup Plan(Visit& visit) {
        // AllNight, for example, is looked up as time/AllNight, so renaming an enumerator means
        // renaming its key too.
        auto lengthOf = [&](ClubTime time) { return visit.Text("time/" + reflect::NameOf(time)); };
        return {.ContentText = visit.Text("start_popup"),
                .ActionsSettings = {visit.Button("no", {End()}), visit.ChoiceButton("yes")},
                .InfoPriceSettings = {visit.PriceLine("cost", S().MoneyEnter)},
                .DropdownSettings = {
                    Night::CompanyDropdown(visit, "dropdown_company", true),
                    DropdownOf(visit.Text("dropdown_club_style"), LocalizationProvider::GetAll(S().Text, "style"),
                               &Extensions::Capitalize),
                    DropdownOf(visit.Text("dropdown_club_time"), reflect::ValuesOf<ClubTime>(), lengthOf)}};
    }

    void Dance(Visit& visit) {
        const auto* stay =
            Tables::Find(S().EffectsForTimes, &NightClubSettings::EffectsForTime::ClubTime, visit.Chosen<ClubTime>());
        if (!stay) return;
        // Stress is added like the rest, so a stay that relaxes needs a negative range.
        visit.My(ParameterType::Stress).Inc(stay->Stress.GetRandom());
        visit.My(ParameterType::Happiness).Inc(stay->Happiness.GetRandom());
        if (auto companion = visit.CompanionNpc())
            Feelings::Relationship(*companion).Inc(stay->Relationship.GetRandom());
    }

    Steps Happen(Visit& visit) {
        const auto* row = Tables::Holding(S().EventChances, &NightClubSettings::EventChance::Chance, RollPercent());
        // A roll that no row holds becomes a fight, the same end that the Fight case reaches by
        // leaving the switch.
        switch (row ? row->EventType : NightClubEventType::Fight) {
        case NightClubEventType::Story:
            return {Story(visit.CompanionNpc() ? ActionReferenceType::NightclubCompany
                                               : ActionReferenceType::NightclubAlone)};
        case NightClubEventType::Hookup:
            return {Stranger<GenerateClubNpc, ClubNpcComponent>({.Years = AgeOfStranger(visit)}),
                    Ask([](Visit& met) { return Offer(met, Result(&NightClub::HookUp)); })};
        case NightClubEventType::Drug:
            return {Ask(&NightClub::OfferDrugs)};
        case NightClubEventType::Fight:
            break;
        }
        return {Opponent(), Ask(&NightClub::Confront)};
    }

    /// Of an evening alone, or of one with the companion.
    static std::string Evening(Visit& visit, const std::string& kind) {
        auto companion = visit.CompanionNpc();
        // The kind "agelog" becomes agelog_with_company or agelog_solo, so a new kind needs both
        // texts.
        return companion ? visit.TextWith(*companion, kind + "_with_company") : visit.Text(kind + "_solo");
    }

    static const NightClubSettings::EventResult* RowOfEvent(NightClubEventType event) {
        return Tables::Find(S().EventResults, &NightClubSettings::EventResult::EventType, event);
    }
    // The row is picked by the parameter's value before any change, so a change to that same
    // parameter can't move the choice. With no row for the value, nothing happens.
    static void Apply(Visit& visit, const NightClubSettings::EventResult& event) {
        if (const auto* row =
                Tables::Holding(event.RangeChangeParameters, &NightClubSettings::ChangeInRange::RequeredRange,
                                visit.My(event.ParameterType).Value()))
            Night::Change(visit, row->ParameterRange);
    }

    NpcRequestPopup Confront(Visit& visit) {
        Step fight = [this](Visit& stood) {
            stood.DiaryWith(*stood.Met, "agelog/Fight");
            return StandUp(stood, true);
        };
        return Challenge(visit, {visit.Button("stand_up", {fight}), ChickenOutButton(visit)});
    }

    // A watching partner ends the method early: no SexStory, no changes from the event's row and
    // no risk of disease. The stranger is a lover by then all the same, since Offer sees to that
    // before this runs.
    ResultPopup HookUp(Visit& visit) {
        if (auto partner = Watcher(visit)) {
            const std::string evening = Evening(visit, "agelog");
            visit.Me().AgeLog.AddRecord(evening + visit.TextWith(*partner, "partner_angry_agelog"));
            ResultPopup seen{.ContentText = visit.TextWith(*partner, "partner_angry")};
            Quarrel(visit, *partner, S().HookUpRelationshipFine, S().HookUpBreakUpChance, seen);
            return seen;
        }
        Home().Post(SexStory{visit.Met->Id});
        // The flag can switch the changes off here, while TakeDrugs applies its row without asking
        // it.
        if (const auto* row = RowOfEvent(NightClubEventType::Hookup); row && row->ChangeParameters) Apply(visit, *row);
        Night::RiskStd(visit, S().StdChance);
        visit.DiaryWith(*visit.Met, "hookup_yes_agelog");
        return {.ContentText = visit.TextWith(*visit.Met, "result_sex")};
    }

    DefaultPopup OfferDrugs(Visit& visit) {
        // Written as the popup is built, before the answer, so the entry stands after a yes and a
        // no alike.
        visit.Me().AgeLog.AddRecord(Evening(visit, "agelog"));
        Step decline = Result([](Visit& sober) { return ResultPopup{.ContentText = Evening(sober, "content")}; });
        return {.ContentText = visit.Text("content/Drug"),
                .ActionsSettings = {visit.Button("no", {decline}), visit.Button("yes", {&NightClub::TakeDrugs})},
                .CloseButtonActive = false};
    }

    /// Who serves the request tells what it did.
    void TakeDrugs(Visit& visit) {
        if (const auto* row = RowOfEvent(NightClubEventType::Drug)) Apply(visit, *row);
        const auto& drugs = DrugsSettings::Get()._drugsList;
        // The row's changes are applied by now, so an empty list costs only the dose.
        if (drugs.empty()) return;
        const Drug& drug = Extensions::GetRandomElement(drugs);
        visit.MyEntity().Put(UseDrugs{drug, Chance().Whole(0, S().MaxDoseIndex)});
    }
};
REGISTER_SYSTEM(NightClub);

} // namespace
