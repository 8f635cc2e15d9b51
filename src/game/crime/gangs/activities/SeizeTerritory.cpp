/*
 * Lets a gang member of high enough rank attack another gang for its turf. Plan asks for a
 * strategy and a target; Attack reads both choices back by their types, gets a chance from
 * ChanceToWin and rolls against it. Win or Lose then settles what the attacker gains or pays, and
 * ChangeRepute moves the authority and notoriety of both gangs. The amounts come from
 * SeizeTerritorySettings, whose check guards the weight lists that are indexed by strategy.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/core/MathUtils.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/model/money/BankAccount.h"

/// Rewards are added after a win, penalties taken after a loss.
struct EnemyGangSeizeReward {
    FIELDS(EnemyGangSeizeReward, _authorityReward, _notorietyReward, _authorityPenalty, _notorietyPenalty)
    FloatRange _authorityReward, _notorietyReward, _authorityPenalty, _notorietyPenalty;
};
// Extends the enemy's set, so that ChangeRepute can take the settings of either gang through the
// base type.
struct GangSeizeReward : EnemyGangSeizeReward {
    FIELDS_OF(GangSeizeReward, EnemyGangSeizeReward, _influenceZoneReward, _standingReward, _policeConnectionsReward,
              _happinessReward, _standingPenalty, _moneyPenalty, _happinessPenalty, _stressPenalty)
    FloatRange _influenceZoneReward, _standingReward, _policeConnectionsReward, _standingPenalty, _moneyPenalty;
    // Fixed amounts, applied as they are; the ranges above are drawn anew at each use.
    float _happinessReward = 0, _happinessPenalty = 0, _stressPenalty = 0;
};

struct SeizeTerritorySettings : Settings::Base {
    // The order matters: a strategy's position is its index in AuthorityMods and NotorietyMods.
    // The names matter too, as they serve as text keys.
    NESTED_ENUM(Strategy, Showdown, NightAttack, SetUp, Intimidation)
    FIELDS(SeizeTerritorySettings, SeizeTerritoryText, FailImage, AuthorityMods, NotorietyMods, GangReward,
           EnemyGangReward, MinRank)
    LocalizedText SeizeTerritoryText{"crime/gangs/SeizeTerritory"};
    ui::Sprite FailImage = "🩹";
    std::vector<float> AuthorityMods, NotorietyMods; ///< one for each strategy
    GangSeizeReward GangReward;
    EnemyGangSeizeReward EnemyGangReward;
    std::int32_t MinRank = 6;

    void Check(ContentFaults& faults) const {
        // ChanceToWin reads these lists with at(), so a shorter list would throw in the middle of
        // an attack.
        faults.Require(AuthorityMods.size() >= 4, "AuthorityMods", "fewer than the four strategies");
        faults.Require(NotorietyMods.size() >= 4, "NotorietyMods", "fewer than the four strategies");
    }
};
REGISTER_SETTINGS(SeizeTerritorySettings);
REGISTER_CONTENT_CHECK(SeizeTerritorySettings);

namespace {

class SeizeTerritory : public GangActivity {
    using Strategy = SeizeTerritorySettings::Strategy;

public:
    SeizeTerritory() : GangActivity(Type::SeizeTerritory) {}
    // The minimum itself is enough: with MinRank 6, rank 6 sees the activity and rank 5 does not.
    bool CanDisplay(Type type) override { return IsOnMenu(type) && Membership::Mine().Rank() >= S().MinRank; }

private:
    static const SeizeTerritorySettings& S() { return SettingsProvider::Get<SeizeTerritorySettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().SeizeTerritoryText, .Header = "title"}; }

    Steps Doing(Visit&, const Membership&) override {
        // Attack depends on the choices made in Plan, so Decide has to come before Result.
        return {Limit(1, {.TooMuch = "main_content_disable"}), Decide(&SeizeTerritory::Plan),
                Result(&SeizeTerritory::Attack)};
    }

    DefaultPopup Plan(Visit& visit) {
        std::vector<Gang> others = Gang::All();
        // Without this a member could pick their own gang as the target.
        std::erase(others, Membership::Mine().Gang());
        auto strategyName = [&](Strategy strategy) { return visit.Text(reflect::NameOf(strategy)); };
        auto withTurf = [&](const Gang& gang) {
            // Zone is a fraction of the whole, so 0.25 is shown as 25%.
            const auto percent = static_cast<int>(MathUtils::ToInt(gang.Zone() * 100));
            return StringUtils::Format("{0} ({1}: {2}%)", {gang.Name(), visit.Text("their_turf"), percent});
        };
        return {.ContentText = visit.Text("main_content"),
                .ActionsSettings = {visit.ChoiceButton("attack"), visit.CancelButton()},
                .DropdownSettings = {
                    DropdownOf(visit.Text("dropdown_strategy_title"), reflect::ValuesOf<Strategy>(), strategyName),
                    DropdownOf(visit.Text("dropdown_gang_title"), others, withTurf)}};
    }

    /// In percent; 50 between equals.
    static float ChanceToWin(Strategy strategy, float smarts, const Gang& own, const Gang& enemy) {
        // The enum value is used directly as the index of the weights.
        const auto place = static_cast<std::size_t>(strategy);
        auto weight = [place](const Gang& gang) {
            return gang.Authority() * S().AuthorityMods.at(place) + gang.Notoriety() * S().NotorietyMods.at(place);
        };
        // Smarts count only for the attacker. With smarts 0, an own weight of 60 and an enemy
        // weight of 40, this gives (0.6 + 1 - 0.4) * 50 = 60. Only the upper end is limited.
        return std::min(100.f, ((0.3f * smarts + weight(own)) / 100 + 1 - weight(enemy) / 100) * 50);
    }

    ResultPopup Attack(Visit& visit) {
        using enum GangValue;
        const Membership me(visit.MyEntity());
        const auto strategy = visit.Chosen<Strategy>();
        const auto enemy = visit.Chosen<Gang>();
        const float chance = ChanceToWin(strategy, visit.My(ParameterType::Smarts).NormalizedValue(), me.Gang(), enemy);
        // The roll must be strictly below the chance: at 60, a roll of 59 wins and a roll of 60
        // loses.
        const bool won = static_cast<float>(Chance().Whole(100)) < chance;
        won ? Win(visit, me, enemy) : Lose(visit, me);
        ChangeRepute(me.Gang(), S().GangReward, won);
        // Here too, won is the attacker's result. The enemy's "reward" range is therefore what the
        // enemy gets when it has been beaten, and the sign in the settings decides whether that
        // raises or lowers it.
        ChangeRepute(enemy, S().EnemyGangReward, won);
        visit.Diary(won ? "success_log" : "failed_log");
        Visits::TrackWithEvent(visit.Id());
        // The name is put inside the result sentence, hence the small first letter.
        const std::string how = Extensions::UnCapitalize(visit.Text(reflect::NameOf(strategy)));
        return {.ContentText = visit.Text(won ? "content_success_result" : "content_failed_result", {how}),
                .Icon = won ? visit.Icon : S().FailImage,
                .InfoBarSettings =
                    Bars(visit, {InfluenceZone, GangAuthority, GangNotoriety, Standing, PoliceConnections})};
    }

    static void Win(Visit& visit, const Membership& me, const Gang& enemy) {
        const GangSeizeReward& reward = S().GangReward;
        visit.My(ParameterType::Happiness).Inc(reward._happinessReward);
        me.Add(GangValue::Standing, reward._standingReward.GetRandom());
        me.Add(GangValue::PoliceConnections, reward._policeConnectionsReward.GetRandom());
        me.Gang().AddZone(reward._influenceZoneReward.GetRandom());
        // A second draw from the same range, so the enemy's loss need not equal the gain of the
        // winner.
        enemy.AddZone(-reward._influenceZoneReward.GetRandom());
    }

    static void Lose(Visit& visit, const Membership& me) {
        const GangSeizeReward& reward = S().GangReward;
        visit.MyEntity().At<Components::Wallet>().Money->SpendAvailableMoney(reward._moneyPenalty.GetRandom(), true);
        visit.My(ParameterType::Happiness).Dec(reward._happinessPenalty);
        visit.My(ParameterType::Stress).Inc(reward._stressPenalty);
        me.Add(GangValue::Standing, -reward._standingPenalty.GetRandom());
        me.Add(GangValue::PoliceConnections, -reward._policeConnectionsReward.GetRandom());
    }

    // Penalties are written as positive amounts in the settings and negated here. Authority and
    // notoriety are drawn separately.
    static void ChangeRepute(const Gang& gang, const EnemyGangSeizeReward& change, bool won) {
        gang.AddAuthority(won ? change._authorityReward.GetRandom() : -change._authorityPenalty.GetRandom());
        gang.AddNotoriety(won ? change._notorietyReward.GetRandom() : -change._notorietyPenalty.GetRandom());
    }
};
REGISTER_SYSTEM(SeizeTerritory);

} // namespace
