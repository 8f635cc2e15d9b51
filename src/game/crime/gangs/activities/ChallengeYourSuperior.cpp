/*
 * Lets a gang member fight a superior for that superior's rank. Doing looks up the row for the
 * challenger's kind and rank, keeps a copy in the visit and picks the companion; the later steps
 * and text helpers read both from there. Too little standing leads to a card that explains the
 * refusal. Otherwise the player confirms, a fight is requested, the visit waits for the end of
 * that very fight, and Settle promotes the winner or takes standing from the loser.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/social/Fight.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/NpcRequestPopup.h"

using namespace Components;

struct ChallengeYourSuperiorSettings : Settings::Base {
    struct ChallengeOptions {
        FIELDS(ChallengeOptions, Standing, SuperiorRank)
        float Standing = 0; ///< that the challenger needs
        // Serves twice: it selects whom to challenge, and it is the rank that a win promotes to.
        std::int32_t SuperiorRank = 0;
    };
    FIELDS(ChallengeYourSuperiorSettings, Text, MaxInteractionsPerYear, OptionsByOrdinaryGangRank,
           OptionsByMotoGangRank, FailStandingChange)
    LocalizedText Text{"crime/gangs/ChallengeYourSuperior"};
    std::int32_t MaxInteractionsPerYear = 1;
    OrdinaryRanks<ChallengeOptions> OptionsByOrdinaryGangRank;
    MotoRanks<ChallengeOptions> OptionsByMotoGangRank;
    float FailStandingChange = 0.05f;

    // Null where the table of that kind has no row for the rank, which Doing takes to mean that
    // there is nothing to challenge for.
    const ChallengeOptions* GetChallengeOptions(GangType kind, int rank) const {
        return RowOfRank(kind, rank, OptionsByOrdinaryGangRank, OptionsByMotoGangRank);
    }
    void Check(ContentFaults& faults) const {
        // The two ranks just below the top are those that must have a row in both tables. With a
        // top rank of 6 these would be 4 and 5.
        for (int rank : {TopGangRank - 2, TopGangRank - 1}) {
            const std::string lack = "no row for rank " + std::to_string(rank);
            faults.Require(GetChallengeOptions(GangType::OrdinaryGang, rank), "OptionsByOrdinaryGangRank", lack);
            faults.Require(GetChallengeOptions(GangType::MotoGang, rank), "OptionsByMotoGangRank", lack);
        }
    }
};
REGISTER_SETTINGS(ChallengeYourSuperiorSettings);
REGISTER_CONTENT_CHECK(ChallengeYourSuperiorSettings);

namespace {

/// The last two chairs are not given: they are fought for. The superior is the visit's companion.
class ChallengeYourSuperior : public GangActivity {
    using Self = ChallengeYourSuperior;
    using Options = ChallengeYourSuperiorSettings::ChallengeOptions;

public:
    ChallengeYourSuperior() : GangActivity(Type::ChallengeYourSuperior) {}

private:
    static const ChallengeYourSuperiorSettings& S() { return SettingsProvider::Get<ChallengeYourSuperiorSettings>(); }
    ActivityAbout About(Type) const override {
        return {.Words = S().Text, .Header = "pp_header", .NeedsCompanion = true};
    }

    Steps Doing(Visit& visit, const Membership& me) override {
        const Options* options = S().GetChallengeOptions(me.Kind(), me.Rank());
        // No steps at all for a rank without a row. This also guards the dereferences below.
        if (!options) return {};
        // A copy, so the chair's name and the target rank stay the same for the whole visit, even
        // after Settle has changed the challenger's own rank.
        visit.Kept<Options>() = *options;
        // Set before the steps are returned, because the cards and texts they build all read the
        // companion.
        visit.Companion = me.Gang().NpcOfRank(options->SuperiorRank);
        Step limit = Limit(S().MaxInteractionsPerYear, {.TooMuch = "too_much_pp/content"});
        // Standing equal to the demand is enough; only less leads to the refusal.
        if (me.Standing() < options->Standing) return {limit, Ask(&Self::NotYet)};
        // Membership is checked after the fight and before Settle, since the wait gives it time to
        // change and Settle works on the player's gang.
        return {limit, Decide(&Self::Confirm), &Self::Fight, EndUnlessMember(), &Self::Settle};
    }

    static std::string Chair(Visit& visit) {
        return GangRankName(Membership::Mine().Kind(), visit.Kept<Options>().SuperiorRank);
    }
    // Puts the chair and the superior's name into the text first and then enriches it with the
    // superior as its subject. The companion is dereferenced, so it has to exist.
    static std::string Says(Visit& visit, std::string_view key) {
        const Npc& superior = *visit.CompanionNpc();
        return TextEnriching::EnrichText(visit.Text(key, {Chair(visit), superior.FullName()}), superior);
    }
    static InfoBarSettings Feeling(Visit& visit, ParameterType type) {
        // The text key is built from the enumerator's name, as in parameter_Relationship, so
        // renaming an enumerator means renaming the key in the texts.
        return Gangs::Bar(visit.Text("parameter_" + reflect::NameOf(type)),
                          visit.CompanionNpc()->Parameters->Get(type)->NormalizedValue());
    }
    static NpcRequestPopup Card(Visit& visit, std::string_view content) {
        auto superior = visit.CompanionNpc();
        auto line = [&](std::string_view title, const std::string& value) {
            return InfoTextSettings{.Title = visit.Text(title), .Value = Extensions::Capitalize(value)};
        };
        return {.ContentText = Says(visit, content),
                .Person = superior,
                .InfoTextSettings = {line("age", std::to_string(superior->AgeInYears())),
                                     line("gender", visit.Text(reflect::NameOf(superior->Gender))),
                                     line("rank", Chair(visit))}};
    }

    NpcRequestPopup NotYet(Visit& visit) {
        // Goes straight to the log because Says returns finished text, whereas visit.Diary is
        // given a key.
        visit.Me().AgeLog.AddRecord(Says(visit, "age_log/invalid_standing"));
        const std::string standing = Gangs::NameOf(GangValue::Standing);
        NpcRequestPopup card = Card(visit, "invalid_standing_pp/content");
        // The demanded standing comes first and the player's own next, so the gap between them can
        // be read off the card.
        card.InfoBarSettings = {Gangs::Bar(Gangs::Word("thing_needed", standing), visit.Kept<Options>().Standing),
                                Gangs::Bar(Gangs::Word("your_thing", standing), Membership::Mine().Standing()),
                                Feeling(visit, ParameterType::Relationship), Feeling(visit, ParameterType::Sympathy)};
        return card;
    }

    NpcRequestPopup Confirm(Visit& visit) {
        NpcRequestPopup card = Card(visit, "activity_confirmation_pp/content");
        card.InfoBarSettings = {Feeling(visit, ParameterType::Relationship)};
        card.ActionsSettings = YesOrNo(visit);
        return card;
    }

    /// Who closes the fight's popup has backed out, and no end ever comes.
    Steps Fight(Visit& visit) {
        Visits::Track(visit.Id());
        // A fresh id ties the end of the fight to this visit. The filter below compares it, so the
        // end of some other fight does not wake this one, and it holds its own copy because it
        // runs after this function is gone.
        const std::string fightId = Chance().Guid();
        // The visit gives up its popup queue to the entity that carries the request, so the fight
        // goes on in the same queue.
        Home()
            .Post(FightRequestFromNpc{.Npc = visit.CompanionNpc(), .Controlled = true, .FightId = fightId})
            .Put(PopupQueueComponent{visit.GiveQueueAway()});
        return {Await<FightFinishEvent>(
            [fightId](Visit&, ecs::Entity end) { return end.At<FightFinishEvent>().FightId == fightId; })};
    }

    void Settle(Visit& visit) {
        // The superior may have dropped out of the gang while the fight went on. Then the visit
        // ends without promotion, loss or popup.
        if (!Membership(visit.Companion)) return;
        const Membership me(visit.MyEntity());
        const FightResult result = visit.Kept<FightFinishEvent>().FightResult;
        // Win and Knock both take the chair; every other result costs standing.
        if (result != FightResult::Win && result != FightResult::Knock) {
            me.Add(GangValue::Standing, -S().FailStandingChange);
            visit.Me().AgeLog.AddRecord(Says(visit, "age_log/fail"));
            return visit.Show(DefaultPopup{.ContentText = visit.Text("fail_pp/content"),
                                           .InfoBarSettings = Bars(visit, {GangValue::Standing}),
                                           .HapticType = HapticPattern::Failure});
        }
        // Must come before the popup is built: the choice of the boss text and the rank line both
        // read the membership after the promotion.
        me.Promote(visit.Kept<Options>().SuperiorRank, "Challenge");
        visit.Me().AgeLog.AddRecord(Says(visit, "age_log/success"));
        Home().Post(UpdateCurrentScreen{});
        // A new rank of 6 gets the boss text, one of 5 the plain text.
        visit.Show(ResultPopup{
            .ContentText = visit.Text(me.Rank() > 5 ? "success_pp/content/boss" : "success_pp/content", {Chair(visit)}),
            .InfoBarSettings = Bars(visit, {GangValue::Standing}),
            .InfoTextSettings = {Gangs::RankLine(me)},
            .HapticType = HapticPattern::Success});
    }
};
REGISTER_SYSTEM(ChallengeYourSuperior);

} // namespace
