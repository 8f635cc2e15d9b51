/*
 * Runs an evening at the bar: an age check, the choice of company and drink, the companion's
 * answer, and then one event. Happen applies the drink and draws that event, which is a stranger's
 * offer, a fight or a story. Order must come before Arrive and Happen, since they read what was
 * chosen there.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/night/Night.h"
#include "game/health/addiction/Addictions.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/social/Fight.h"
#include "game/social/romance/SexEvents.h"
#include "game/stories/StoryRequests.h"

using namespace Components;

namespace {

class NightBar : public Venue {
public:
    NightBar() : Venue(Type::NightBar) {}

private:
    using Drink = NightBarSettings::AlcoholSettings;
    static const NightBarSettings& S() { return ActivitiesSettings::Get<NightBarSettings>(); }
    const VenueSettings& Values() const override { return S(); }

    Steps Flow(Visit&) override {
        return {Night::OldEnough("no_21"), Ask(&NightBar::Order), &NightBar::Arrive, &NightBar::Happen};
    }

    DefaultPopup Order(Visit& visit) {
        auto nameOf = [&](const Drink& drink) { return visit.Text(reflect::NameOf(drink.AlcoholType)); };
        return {.ContentText = visit.Text("start_content"),
                .ActionsSettings = {visit.CancelButton(), visit.ChoiceButton("ok")},
                .DropdownSettings = {Night::CompanyDropdown(visit, "dropdown_company", true),
                                     DropdownOf(visit.Text("dropdown_alcohol"), S().AlcoholSettingsList, nameOf)},
                .CloseButtonActive = false};
    }

    Steps Happen(Visit& visit) {
        visit.My(ParameterType::Health).Inc(visit.Chosen<Drink>().HealthRange.GetRandom());
        Home().Post(NightAlcoholRequest{visit.Me().Id});
        auto companion = visit.CompanionNpc();
        switch (S().GetBarResult()) {
        case NightBarResult::Hookup:
            // The stranger has to be brought first, because Offer reads visit.Met.
            return {Stranger<GenerateBarNpc, BarNpcComponent>({.Years = AgeOfStranger(visit)}),
                    Ask([](Visit& met) { return Offer(met, Result(&NightBar::HookUp)); })};
        case NightBarResult::Fight:
            // The companion starts the fight only if the roll hits and there is one; otherwise a
            // stranger does. This path skips Confront and StandUp, so it shows no chicken-out
            // button and makes no enemy here.
            if (Tables::Happens(S().CompanyNpcFight) && companion)
                return {HandOver(
                    FightRequestFromNpc{.Npc = companion, .Controlled = true, .FightId = BaseObject::NewId()})};
            return {Opponent(), Ask(&NightBar::Confront)};
        case NightBarResult::Story:
            break;
        }
        // A companion who refused in Arrive is gone by now, so the story is then that of an
        // evening alone.
        return {Story(companion ? ActionReferenceType::BarCompany : ActionReferenceType::BarAlone)};
    }

    NpcRequestPopup Confront(Visit& visit) {
        visit.DiaryWith(*visit.Met, "agelog_fight");
        Step fight = [this](Visit& stood) { return StandUp(stood, false); };
        return Challenge(visit, {ChickenOutButton(visit), visit.Button("stand_up", {fight})});
    }

    // With a watching partner the night brings no looks, no happiness, no SexStory and no risk of
    // disease, only the quarrel. The entry about visit.Met is written in both cases.
    ResultPopup HookUp(Visit& visit) {
        const auto& night = S().BarHookupSettings;
        auto partner = Watcher(visit);
        const Npc& told = partner ? *partner : *visit.Met;
        ResultPopup result{.ContentText = visit.TextWith(told, partner ? "popup_hookup_partner" : "result_hookup")};
        visit.DiaryWith(told, partner ? "agelog_company" : "agelog_hookup");
        if (partner) {
            Quarrel(visit, *partner, night.QuarrelRelationshipRange, night.BreakupRange, result);
        } else {
            // Each row is drawn and added in turn: two rows with happiness 1 to 2 give 2 to 4
            // together.
            for (const auto& gain : night.RelationshipRanges)
                Night::Change(
                    visit, {{ParameterType::Looks, gain.LooksRange}, {ParameterType::Happiness, gain.HappinessRange}});
            Home().Post(SexStory{visit.Met->Id});
            Night::RiskStd(visit, night.StdChance);
        }
        visit.DiaryWith(*visit.Met, "hookup_yes_agelog");
        return result;
    }
};
REGISTER_SYSTEM(NightBar);

} // namespace
