/*
 * Lets a gang member try to get out, with odds that depend on rank. Doing refuses a second try on
 * the same day, keeps the gang in the visit and picks the steps: lower ranks go through AskToGo
 * and Leave, the higher ones through AskHow and then Retire or Snitch. Count runs between the
 * answer and the outcome. All successes end in GetOut, which removes the membership, while
 * failures cost standing, or stress and happiness after snitching.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/Chance.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/model/WorldDateModule.h"
#include "game/model/assets/Belongings.h"
#include "game/model/tracker/Tracker.h"

using namespace Components;

struct LeaveTheGangActivitySettings : Settings::Base {
    // One multiplier for a rank's chance. It scales the whole sum in Retire and Snitch, so 0 shuts
    // that way out whatever the other values are.
    struct RankCoef {
        FIELDS(RankCoef, Coef)
        float Coef = 0;
    };
    FIELDS(LeaveTheGangActivitySettings, _text, _retireChanceOrdinaryGangRankCoefs, _retireChanceMotoGangRankCoefs,
           _retireAgeForBonus, _retireGangParametersCoef, _succeedRetireStressChange, _succeedRetireHappinessChange,
           _failedRetireStandingChange, _failedRetireStandingChangeNoRangBoss, _snitchChanceOrdinaryGangRankCoefs,
           _snitchChanceMotoGangRankCoefs, _snitchChanceSmartsCoef, _snitchChancePoliceConnectionsCoef,
           _snitchChanceGangNotorietyCoef, _succeedSnitchHappinessChange, _failedSnitchStressChange,
           _failedSnitchHappinessChange)
    LocalizedText _text{"crime/gangs/LeaveTheGang"};
    /// A rank without a row never gets out that way.
    OrdinaryRanks<RankCoef> _retireChanceOrdinaryGangRankCoefs, _snitchChanceOrdinaryGangRankCoefs;
    MotoRanks<RankCoef> _retireChanceMotoGangRankCoefs, _snitchChanceMotoGangRankCoefs;
    // Years above this age add to the chance to retire, and years below it take away from it.
    std::int32_t _retireAgeForBonus = 50;
    float _retireGangParametersCoef = 0.25f;
    float _succeedRetireStressChange = -20, _succeedRetireHappinessChange = 15;
    FloatRange _failedRetireStandingChange{0.02f, 0.05f};
    float _failedRetireStandingChangeNoRangBoss = 0.04f;
    float _snitchChanceSmartsCoef = 0.3f, _snitchChancePoliceConnectionsCoef = 0.6f;
    float _snitchChanceGangNotorietyCoef = 0.3f;
    float _succeedSnitchHappinessChange = 5, _failedSnitchStressChange = 20, _failedSnitchHappinessChange = -10;
};
REGISTER_SETTINGS(LeaveTheGangActivitySettings);

namespace {

/// The lower ranks ask to go. The two at the top can only retire, or talk to the police.
class LeaveTheGangActivity : public GangActivity {
    using Self = LeaveTheGangActivity;
    static constexpr int FirstHighRank = static_cast<int>(OrdinaryGangRank::RightHandMan);

    ecs::Service<ITracker> _tracker{this};

public:
    LeaveTheGangActivity() : GangActivity(Type::LeaveGang) {}

private:
    static const LeaveTheGangActivitySettings& S() { return SettingsProvider::Get<LeaveTheGangActivitySettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S()._text, .Header = "menu_btn/title"}; }

    Steps Doing(Visit& visit, const Membership& me) override {
        if (HasTriedToday()) return {Refuse("too_much_pp/content")};
        // Kept before anything changes, because GetOut removes the membership and the diary and
        // popup still need the gang's name afterwards.
        visit.Kept<Gang>() = me.Gang();
        if (me.Rank() < FirstHighRank) return {Decide(&Self::AskToGo), &Self::Count, &Self::Leave};
        // Button 0 is the retire button, so the order of the buttons in AskHow decides which
        // method runs.
        return {Decide(&Self::AskHow), &Self::Count,
                [this](Visit& answered) { answered.Pressed == 0 ? Retire(answered) : Snitch(answered); }};
    }

    /// Who has joined another gang since may try again.
    bool HasTriedToday() const {
        // The last matching event of the day wins, which relies on the tracker listing events in
        // the order they happened. Leave then join gives false, and join then leave gives true.
        bool tried = false;
        for (const auto& event : _tracker->EventsOf(LifeEventType::ActivityVisited)) {
            if (event.WorldDate != WorldDateModule::CurrentDate()) continue;
            if (event.Has({TrackPairKey::ActivityType, Type::JoinTheGang})) tried = false;
            if (event.Has({TrackPairKey::ActivityType, Type::LeaveGang})) tried = true;
        }
        return tried;
    }
    // A step of its own ahead of the outcome, so that a failed attempt counts as much as a
    // successful one.
    void Count(Visit& visit) { Visits::TrackEvent(visit.Id()); }

    static std::string Says(Visit& visit, std::string_view key) { return visit.Text(key, {visit.Kept<Gang>().Name()}); }
    static void Note(Visit& visit, std::string_view key) { visit.Diary(key, {visit.Kept<Gang>().Name()}); }
    static float CoefOf(const Membership& me, const auto& ordinary, const auto& moto) {
        // The row may be null when the rank has no entry in the table for its kind of gang. The
        // coefficient is then 0.
        const auto* row = RowOfRank(me.Kind(), me.Rank(), ordinary, moto);
        return row ? row->Coef : 0;
    }

    DefaultPopup AskToGo(Visit& visit) {
        return {.ContentText = Says(visit, "gang_info_pp/content"), .ActionsSettings = YesOrNo(visit)};
    }
    DefaultPopup AskHow(Visit& visit) {
        return {.ContentText = Says(visit, "leave_high_rank_pp/content"),
                .ActionsSettings = {visit.Button("leave_high_rank_pp/btn/retire"),
                                    visit.Button("leave_high_rank_pp/btn/snitch")}};
    }

    void Leave(Visit& visit) {
        const Membership me(visit.MyEntity());
        // The chance falls by 0.08 with each rank: 0.5 at rank 0, 0.34 at rank 2.
        if (Roll() < 0.5f - 0.08f * static_cast<float>(me.Rank())) {
            AnalyticsManager::Instance().SendCustomEvent(GameEvents::GangsLeave);
            return GetOut(visit, "age_log/success", "leave_accepted_pp/content");
        }
        // The setting is a positive amount and is subtracted here. The bar is built afterwards and
        // so shows the reduced standing.
        me.Add(GangValue::Standing, -S()._failedRetireStandingChangeNoRangBoss);
        Note(visit, "age_log/fail");
        visit.Show(DefaultPopup{.ContentText = Says(visit, "leave_declined_pp/content"),
                                .InfoBarSettings = Bars(visit, {GangValue::Standing})});
    }

    void Retire(Visit& visit) {
        const Membership me(visit.MyEntity());
        const Gang gang = me.Gang();
        // Someone aged 60 gets 0.1 with the default of 50, and someone aged 40 gets -0.1.
        const float forAge = static_cast<float>(visit.Me().AgeInYears() - S()._retireAgeForBonus) * 0.01f;
        // Zone 0.4, authority 0.5 and notoriety 0.3 sum to 1.2, which gives 0.3 with the default
        // coefficient. Together with 0.1 for age and a rank coefficient of 0.5, the chance to
        // retire is 0.2.
        const float forPower = (gang.Zone() + gang.Authority() + gang.Notoriety()) * S()._retireGangParametersCoef;
        const float coef = CoefOf(me, S()._retireChanceOrdinaryGangRankCoefs, S()._retireChanceMotoGangRankCoefs);
        if (Roll() < coef * (forAge + forPower)) {
            visit.My(ParameterType::Stress).Inc(S()._succeedRetireStressChange);
            visit.My(ParameterType::Happiness).Inc(S()._succeedRetireHappinessChange);
            AnalyticsManager::Instance().SendCustomEvent(GameEvents::GangsLeave);
            return GetOut(visit, "retire/age_log/success", "retire_succeed_pp/content");
        }
        // The range holds positive losses, so the drawn value is negated. By default this costs
        // 0.02 to 0.05 of standing.
        me.Add(GangValue::Standing, -S()._failedRetireStandingChange.GetRandom());
        Note(visit, "retire/age_log/fail");
        visit.Then({Message("retire_failed_pp/content")});
    }

    void Snitch(Visit& visit) {
        const Membership me(visit.MyEntity());
        // Connections of 0.5, smarts of 0.8 and notoriety of 0.4 give 0.30 + 0.24 - 0.12 = 0.42
        // with the defaults, before the rank coefficient. High notoriety can push the sum below
        // zero.
        const float odds = me.PoliceConnections() * S()._snitchChancePoliceConnectionsCoef +
                           visit.My(ParameterType::Smarts).NormalizedValue() * S()._snitchChanceSmartsCoef -
                           me.Gang().Notoriety() * S()._snitchChanceGangNotorietyCoef;
        if (Roll() < CoefOf(me, S()._snitchChanceOrdinaryGangRankCoefs, S()._snitchChanceMotoGangRankCoefs) * odds) {
            visit.My(ParameterType::Happiness).Inc(S()._succeedSnitchHappinessChange);
            // Going to the police costs the character all businesses, whereas Retire leaves them
            // alone. Nothing is taken when the attempt fails.
            for (const auto& business : Belongings::Of(Home(), visit.Me().Id, AssetItemType::Business))
                Belongings::EntityOf(Home(), business->Id).Destroy();
            return GetOut(visit, "snitch/age_log/success", "retire_accepted_pp/content");
        }
        visit.My(ParameterType::Stress).Inc(S()._failedSnitchStressChange);
        visit.My(ParameterType::Happiness).Inc(S()._failedSnitchHappinessChange);
        Note(visit, "snitch/age_log/fail");
        visit.Then({Message("retire_failed_pp/content")});
    }

    /// No cross: the menu behind the popup is gone, and only its button leads home.
    static void GetOut(Visit& visit, std::string_view diary, std::string_view content) {
        // From here on there is no membership to read, so the diary and the popup take the name
        // from the gang kept in the visit.
        visit.MyEntity().Remove<GangMemberComponent>();
        Note(visit, diary);
        visit.Show(DefaultPopup{.ContentText = Says(visit, content), .CloseButtonActive = false});
        visit.Then({&Gangs::BeginAnew});
    }
};
REGISTER_SYSTEM(LeaveTheGangActivity);

} // namespace
