/*
 * Lets a prisoner cry, which lowers Stress but also Authority and Diligence, and then rolls for
 * who has heard it. A random peer may start a fight or, among adults, make a proposal; otherwise
 * the visit ends in plain relief. Each branch hands back its own further steps, so a refused
 * proposal can lead into the same fight as the first roll. The companion stored in the visit ties
 * these steps together.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Rewards.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/social/Fight.h"

using namespace Components;

// The chances are in percent, and `SexAge` is in years.
struct PrisonCrySettings : Settings::Base {
    FIELDS(PrisonCrySettings, CountPerIteration, FightChance, SexChance, RefusalSexFightChance, SexAge, SexIcon,
           StressReduce, AuthorityReduce, DiligenceReduce, FightWinAuthorRew, FightAbsoluteWinAuthorRew,
           RefusalSexAuthorReward, AgreeSexAuthorReduce, Text)
    int CountPerIteration = 4;
    int FightChance = 5, SexChance = 10, RefusalSexFightChance = 50;
    int SexAge = 18;
    ui::Sprite SexIcon = "🌙";
    Range StressReduce{3, 10}, AuthorityReduce{5, 25}, DiligenceReduce{5, 10};
    // The upper ends of these are never drawn.
    Range FightWinAuthorRew{1, 5}, FightAbsoluteWinAuthorRew{5, 10};
    Range RefusalSexAuthorReward{1, 5}, AgreeSexAuthorReduce{10, 15};
    LocalizedText Text{"crime/PrisonCry"};
};
REGISTER_SETTINGS(PrisonCrySettings);

namespace {

class PrisonCry : public PrisonActivity {
public:
    PrisonCry() : PrisonActivity(Type::PrisonCry) {}

private:
    static const PrisonCrySettings& S() { return ActivitiesSettings::Get<PrisonCrySettings>(); }
    ActivityAbout About(Type) const override {
        return {.Words = S().Text, .Title = "title", .Description = "description"};
    }
    Steps Inside(Visit&) override {
        return {Limit(S().CountPerIteration), Ask(&PrisonCry::Offer), &PrisonCry::Cry, &PrisonCry::WhoHears};
    }

    DefaultPopup Offer(Visit& visit) {
        // Only the second button brings steps of its own, which end the visit. The first lets the
        // sequence go on to `Cry`.
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.Button("btn_cry"), visit.Button("btn_dontcry", {End()})}};
    }

    void Cry(Visit& visit) {
        // Taken before this visit is tracked, and used for all three losses, so they fade alike.
        float share = Visits::Fading(visit.Id(), S().CountPerIteration);
        visit.My(Value::Stress).Dec(share * Rewards::Real(S().StressReduce));
        visit.My(Value::Authority).Dec(share * Rewards::Real(S().AuthorityReduce));
        visit.My(Value::Diligence).Dec(share * Rewards::Real(S().DiligenceReduce));
        Visits::Track(visit.Id());
    }

    Steps WhoHears(Visit& visit) {
        // There may be no peer at all; then relief is the only outcome.
        visit.Companion = AnyPeer(visit.World, visit.Me());
        if (auto cellmate = visit.CompanionNpc()) {
            // The rolls follow each other: 5 in 100 lead to a fight, and 10 percent of the other
            // 95, so 9.5 in 100, pass the roll for a proposal.
            if (RollPercent() < static_cast<float>(S().FightChance)) return {Noted("fight_log"), &PrisonCry::Fight};
            // The configured age for the character and `Adults` for the pair must both hold.
            // `Suggestion` checks neither, so it must not be reached any other way.
            if (RollPercent() < static_cast<float>(S().SexChance) && visit.Me().AgeInYears() >= S().SexAge &&
                Adults(visit.Me(), *cellmate))
                return {Ask(&PrisonCry::Suggestion)};
        }
        return {Noted("success_log"), Result(&PrisonCry::Relief)};
    }

    ResultPopup Relief(Visit& visit) {
        return Outcome(visit.Text("success"), Bars(visit, {Value::Stress, Value::Authority, Value::Diligence}));
    }

    DefaultPopup Suggestion(Visit& visit) {
        // The step takes the visit as its own parameter and captures nothing, since it runs after
        // this method has returned.
        Steps accept{[](Visit& v) { v.My(Value::Authority).Dec(Rewards::BelowMax(S().AgreeSexAuthorReduce)); },
                     Noted("success_sex_log"), Night(), Result(&PrisonCry::Morning)};
        return {.ContentText = visit.Text("suggest_sex"),
                .ActionsSettings = {visit.Button("no", {&PrisonCry::Decline}), visit.Button("yes", accept)}};
    }

    Steps Decline(Visit& visit) {
        // Paid before the roll, so standing firm is rewarded even when a fight follows.
        visit.My(Value::Authority).Inc(Rewards::BelowMax(S().RefusalSexAuthorReward));
        if (WholePercent() < S().RefusalSexFightChance) return {Noted("decline_sex_fight_log"), &PrisonCry::Fight};
        return {Noted("decline_sex_log")};
    }

    ResultPopup Morning(Visit& visit) {
        ResultPopup popup = Outcome(Told(visit, "success_sex"), NightBars(visit), HapticPattern::Failure);
        // Added behind the bars of the night itself.
        for (InfoBarSettings& bar : Bars(visit, {Value::Authority, Value::Diligence})) popup.AddStatusBar(bar);
        popup.HeaderText = visit.Text("sex_title");
        popup.Icon = S().SexIcon;
        return popup;
    }

    Steps Fight(Visit& visit) {
        std::string id = StartFight(visit, visit.CompanionNpc());
        // An empty id means that no fight began. Waiting for its end would then keep the visit
        // open for good.
        if (id.empty()) return {};
        // Fights of others may finish meanwhile, so only the event with this id is accepted. The
        // id is copied, as the test outlives this call.
        auto isMine = [id](Visit&, ecs::Entity event) { return event.At<FightFinishEvent>().FightId == id; };
        return {Await<FightFinishEvent>(isMine), &PrisonCry::AfterFight};
    }

    void AfterFight(Visit& visit) {
        const auto& fight = visit.Kept<FightFinishEvent>();
        // An outright win pays from the absolute range. A `Pat` pays from the smaller one, and
        // only with `Damage` below `NpcDamage`: 20 against 35 earns it, equal values do not. Any
        // other result leaves Authority as it is.
        if (fight.FightResult == FightResult::Win)
            visit.My(Value::Authority).Inc(Rewards::BelowMax(S().FightAbsoluteWinAuthorRew));
        else if (fight.FightResult == FightResult::Pat && fight.Damage < fight.NpcDamage)
            visit.My(Value::Authority).Inc(Rewards::BelowMax(S().FightWinAuthorRew));
    }
};
REGISTER_SYSTEM(PrisonCry);

} // namespace
