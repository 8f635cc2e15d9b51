/*
 * Raises a gang member by one rank every few years, or says which standing is still missing. Come
 * decides whether the meeting happens and hands Meet over as its result step. Meet weighs the
 * standing against the next rank and calls Promote or PassOver, which write the diary and supply
 * the text. It then adds the icon, accent, rank line and standing bar, so these are read after a
 * promotion has changed the rank.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/MathUtils.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/crime/gangs/events/EveryFewYears.h"

struct GangMeetingSettings : Settings::Base {
    FIELDS(GangMeetingSettings, Icon, CooldownYears, Text)
    ui::Sprite Icon = "🪑";
    std::int32_t CooldownYears = 2;
    LocalizedText Text{"crime/gangs/GangMeeting"};
};
REGISTER_SETTINGS(GangMeetingSettings);

namespace {

/// Promotes by standing, up to the rank from which one has to fight.
class GangMeeting : public EveryFewYears {
    static constexpr int LastRankGiven = static_cast<int>(OrdinaryGangRank::Capo);

    static const GangMeetingSettings& S() { return SettingsProvider::Get<GangMeetingSettings>(); }
    ActivityAbout About(Type) const override { return {.Words = S().Text, .Header = "pp_header"}; }
    int YearsBetween() const override { return S().CooldownYears; }

    void Come(const Membership& me) override {
        // Meet dereferences the rows of the current and the next rank without a test, so both must
        // exist here. The strict comparison lets a member rise to LastRankGiven but not beyond it.
        if (me.Rank() < LastRankGiven && me.Gang().RankRow(me.Rank()) && me.Gang().RankRow(me.Rank() + 1))
            Happen({Result(&GangMeeting::Meet)});
    }

    ResultPopup Meet(Visit& visit) {
        const Membership me(visit.MyEntity());
        const Gang gang = me.Gang();
        // With a minimum of 0.40 and a standing of 0.399, the first test compares 39 with 40 and
        // fails. The second still passes if 0.399 is the top of the current rank.
        const float needed = gang.RankRow(me.Rank() + 1)->StandingRange.Min;
        // Standing stops at the top of its rank, which may lie a hair below the rounded number.
        const bool enough = std::floor(me.Standing() * 100) >= MathUtils::ToInt(needed * 100) ||
                            me.Standing() >= gang.RankRow(me.Rank())->StandingRange.Max;
        ResultPopup popup = enough ? Promote(visit, me) : PassOver(visit, me, needed);
        popup.Icon = S().Icon;
        popup.Accent = gang.Accent();
        popup.AddTextInfo(Gangs::RankLine(me));
        popup.AddStatusBar(Gangs::Bar(me, GangValue::Standing));
        return popup;
    }

    /// The key with "officer" in it is that of all other ranks.
    static ResultPopup Promote(Visit& visit, const Membership& me) {
        // The rank goes up first, because the officer test, the diary line and the popup text all
        // speak of the new rank.
        me.Add(GangValue::Rank, 1);
        const bool officer = me.Rank() == static_cast<int>(OrdinaryGangRank::Officer);
        visit.Diary(officer ? "age_log/rank_updated/officer" : "age_log/rank_updated", {me.RankName()});
        return {.ContentText = officer
                                   ? visit.Text("rank_updated_pp/content", {me.RankName()})
                                   : visit.Text("rank_updated_pp/content/officer", {me.Gang().Name(), me.RankName()})};
    }

    static ResultPopup PassOver(Visit& visit, const Membership& me, float needed) {
        visit.Diary("age_log/not_enough_standing");
        return {.ContentText = visit.Text("not_enough_standing_pp/content", {me.Gang().RankName(me.Rank() + 1)}),
                .InfoBarSettings = {Gangs::Bar(visit.Text("not_enough_standing_pp/standing_needed"), needed)}};
    }
};
REGISTER_SYSTEM(GangMeeting);

} // namespace
