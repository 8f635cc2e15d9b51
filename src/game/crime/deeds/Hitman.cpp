/*
 * Runs a contract killing in two rounds: the player picks a victim and a style, accepts a price,
 * pays and learns the outcome; then the killer may come back for more money, and may attack
 * whether he gets it or not. The visit carries the state between the steps: the chosen Target and
 * Style, the Price that Settle charges, and a Deal that tells Answer how the order ended. Payment
 * comes before karma, crime and outcome, so a client who cannot pay has committed nothing.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Offers.h"
#include "game/core/ContentCheck.h"
#include "game/core/MathUtils.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/health/DeathSystem.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/money/BankAccount.h"
#include "game/social/Fight.h"
#include "game/ui/screens/ScreenUtils.h"

#include <cmath>

using namespace Components;

REGISTER_SETTINGS(HitmanSettings);
REGISTER_CONTENT_CHECK(HitmanSettings);

// Order lays the three chances end to end on one percent scale, so they have to fill it. The
// comparison allows 0.001 because float sums such as 33.3 + 33.3 + 33.4 need not hit 100 exactly.
void HitmanSettings::Check(ContentFaults& faults) const {
    faults.Require(std::abs(SuccessChanses + UnsuccessChanses + PoliceChanses - 100) < 0.001f, "SuccessChanses",
                   "with UnsuccessChanses and PoliceChanses it does not add up to 100");
}

namespace {

class Hitman : public Deed {
    // Call looks here before it asks for a hitman, and Answer sends each one found here into the
    // fight.
    ecs::Filter<ecs::Inc<NpcComponent, HitmanComponent>> _hitmen{this};

public:
    Hitman() : Deed(Type::Hitman) {}

private:
    using Style = HitmanSettings::VariantsMultiplier;
    /// The name outlives the entity.
    struct Target {
        ecs::Entity Entity;
        std::shared_ptr<::Npc> Npc;
    };
    // Kept in the visit from Order to Answer. It stays false after a failed order or an arrest,
    // and so selects the wording of the player's own death.
    struct Deal {
        bool IsDone = false;
    };

    static const HitmanSettings& S() { return ActivitiesSettings::Get<HitmanSettings>(); }
    // Usable only once Offer has been answered, since it reads the chosen Target. It goes through
    // the shared Npc and not the entity, so the later steps can still name a victim whom Order has
    // killed.
    static const Npc& Victim(Visit& visit) { return *visit.TryChosen<Target>()->Npc; }
    static std::string VictimsName(Visit& visit) { return ScreenUtils::AsISay(Victim(visit)); }

    ActivityAbout About(Type) const override { return ForAdultsFrom(S().YearsToAccess, S().LocalizedText); }

    // A reason from the base class wins. The lack of adult contacts is reported only when nothing
    // else locks the deed, and it keeps Offer from opening with no victim to list.
    std::string WhyLocked(Type type) const override {
        std::string reason = Deed::WhyLocked(type);
        if (!reason.empty() || !AdultContacts().empty()) return reason;
        return LocalizationProvider::GetRandom(S().LocalizedText, "nobody");
    }

    Steps Flow(Visit&) override {
        // CountVisit stands before Terms, so seeing the price and refusing it still counts as a
        // visit, while karma is lost only after Settle has taken the money.
        return {PerYear(S().PerYear), Ask(&Hitman::Offer), &Hitman::Call,  &CountVisit,       Ask(&Hitman::Terms),
                &Hitman::Settle,      &LoseKarma,          &Hitman::Order, &Hitman::Aftermath};
    }

    // ---- the order

    DefaultPopup Offer(Visit& visit) {
        std::vector<Target> targets;
        for (ecs::Entity entity : AdultContacts()) targets.push_back({entity, entity.At<NpcComponent>().Npc});
        auto victims = DropdownOf(visit.Text("dropdown_npc"), targets,
                                  [](const Target& target) { return target.Npc->FullNameAndRelationship(); });
        auto styles = DropdownOf(visit.Text("dropdown_murder"), S().VariantsMultipliers, [&](const Style& style) {
            return Extensions::Capitalize(visit.Text("hitman_variants_" + reflect::NameOf(style.Variant)));
        });
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.ChoiceButton("button_select")},
                .DropdownSettings = {victims, styles}};
    }

    /// He is only needed for the fight that may end an order, so most lives never meet him.
    void Call(Visit& visit) {
        if (_hitmen.Empty()) Home().Post(GenerateHitmanNpc{visit.MyEntity().At<CharacterComponent>().WorldId});
    }

    DefaultPopup Terms(Visit& visit) {
        // The style scales the yearly price: 10000 with a multiplier of 1.5 becomes 15000.
        float price = YearlyPrice(visit.Id(), S().CostRange) * visit.Chosen<Style>().Multiplier;
        return {.ContentText = visit.Text("content_accept", {VictimsName(visit)}),
                .ActionsSettings = {visit.Button("accept_no", {End()}), visit.Button("accept_yes")},
                .InfoPriceSettings = {visit.PriceLine("cost", price)}};
    }

    /// He takes his money first. Without it the visit is over.
    Steps Settle(Visit& visit) {
        BankAccount& account = *visit.MyEntity().At<Wallet>().Money;
        // An empty list adds no steps and lets the flow go on, whereas End stops it. Aftermath
        // reuses this method for the second payment, so it must not assume that it is paying for
        // the order itself.
        if (account.SpendAvailableMoney(visit.Price, false)) return {};
        visit.Show(DefaultPopup{
            .ContentText = visit.Text("result_no_money"),
            .InfoPriceSettings = {
                {.Title = visit.Text("cost"), .Value = MathUtils::ToMoneyString(visit.Price)},
                {.Title = visit.Text("money_parameter"), .Value = MathUtils::ToMoneyString(account.Value())}}});
        return {End()};
    }

    void Order(Visit& visit) {
        const Npc& victim = Victim(visit);
        // One draw decides among three adjoining bands. With chances of 50, 30 and 20, a draw of
        // 40 succeeds, 65 fails quietly and 90 brings the police. The crime is committed in all
        // three cases.
        float draw = RollPercent();
        Crime& crime = Commit(visit, CrimeType::Hitman);
        if (draw <= S().SuccessChanses) {
            // The entity may be gone by now, hence the test; the order still counts as done and
            // the story is told from the Npc.
            if (ecs::Entity entity = visit.Chosen<Target>().Entity)
                Death::Kill(entity, DeathType::Hitman,
                            TextEnriching::EnrichText(visit.Text("hitman_kill_npc", {VictimsName(visit)}), victim));
            visit.Kept<Deal>().IsDone = true;
            Visits::TrackWithEvent(visit.Id(), {{TrackPairKey::NpcId, victim.Id}});
            Tell(visit, "result_successful", HapticPattern::MediumImpact, {VictimsName(visit)}, "_agelog");
        } else if (draw <= S().SuccessChanses + S().UnsuccessChanses) {
            Tell(visit, "result_unsuccessful", HapticPattern::Failure, {VictimsName(visit)}, "_agelog");
        } else if (draw <= S().SuccessChanses + (S().UnsuccessChanses + S().PoliceChanses)) {
            Caught(visit, crime, {.PlaintiffId = victim.Id});
            Tell(visit, "result_police", HapticPattern::Failure, {}, "_agelog");
        }
    }

    // ---- the killer comes back

    void Aftermath(Visit& visit) {
        if (RollPercent() > S().MoreMoneyChance) return;
        // Price still holds what the order cost, so the demand scales with it: a draw of 0.5 on
        // 15000 asks for 7500.
        float demand = S().MoreMoneyMultiplier.GetRandom() * visit.Price;
        visit.Diary("more_money_agelog", {VictimsName(visit)});
        Step refuse = [this](Visit& refusing) { Answer(refusing, false); };
        Step pay = [this](Visit& paying) { Answer(paying, true); };
        visit.Show(
            DefaultPopup{.ContentText = visit.Text("more_money", {VictimsName(visit)}),
                         .ActionsSettings = {visit.Button("no", {refuse}), visit.Button("yes", {&Hitman::Settle, pay})},
                         .InfoPriceSettings = {visit.PriceLine("more_money_need_money", demand)}});
    }

    void Answer(Visit& visit, bool paid) {
        // Paying does not rule out an attack, it only switches to another chance.
        bool kills = RollPercent() <= (paid ? S().AnywayKillChance : S().NotGiveMoney);
        std::string key = paid ? "more_money_yes_" : "more_money_no_";
        // The key is put together from both facts: paid, killed and order done gives
        // "more_money_yes_kill_you_successful". When he spares the player, the outcome of the
        // order plays no part.
        key += !kills ? "not_kill_you" : visit.Kept<Deal>().IsDone ? "kill_you_successful" : "kill_you_unsuccessful";
        std::string text =
            TextEnriching::EnrichText(visit.Text(key, {visit.Me().FullName(), VictimsName(visit)}), Victim(visit));
        visit.Show(DefaultPopup{.ContentText = text, .HapticType = HapticPattern::MediumImpact});
        if (!kills) return;
        for (ecs::Entity hitman : _hitmen) Home().Post(FightToDeath{.Npc = hitman.At<NpcComponent>().Npc});
        // The text just shown in the popup is also stored as the cause of death, so both tell the
        // same story.
        visit.MyEntity().Put(
            HealthComponent{.DeathType = DeathType::Hitman, .CauseDeathText = text, .UseDeathText = true});
    }
};
REGISTER_SYSTEM(Hitman);

} // namespace
