/*
 * Runs the character's life in a street gang: joining and leaving by button, yearly pay and risk
 * of arrest, changes of rank, growing too old, and the move to a grown-up gang.
 * StreetGangMemberComponent is the state that the systems share; they find the member through one
 * filter, and the steps of a visit read or change the place through PlaceOf. Yearly events and
 * rank requests are noticed in Run, which queues a visit with Happen, and the change itself is
 * made in the steps of that visit. Membership can end before a step is reached, so several flows
 * check it again with EndUnlessMember.
 */
#include "game/crime/gangs/street/StreetGang.h"

#include "engine/ecs/Catalog.h"
#include "game/career/OccupationEvents.h"
#include "game/career/Occupations.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/text/Money.h"
#include "game/crime/Detention.h"
#include "game/crime/gangs/GangActivity.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/crime/prison/Sentence.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/underworld/Prison.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/communication/Speech.h"
#include "game/stories/StoryRequests.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Application.h"

using namespace Components;

struct StreetGangsJoinSettings : Settings::Base {
    FIELDS(StreetGangsJoinSettings, AdultAge, TheStressOfJoining)
    Range AdultAge{14, 17}; ///< at which one can join: teens, whatever the name says
    FloatRange TheStressOfJoining{2, 4};
};
struct StreetGangsOutSettings : Settings::Base {
    FIELDS(StreetGangsOutSettings, MaxToConsistAge)
    std::int32_t MaxToConsistAge = 25;
};
struct StreetGangRequestToMajorLeagueSettings : Settings::Base {
    FIELDS(StreetGangRequestToMajorLeagueSettings, RequiredAgeForMajorLeague)
    std::int32_t RequiredAgeForMajorLeague = 17; ///< one must be older
};
REGISTER_SETTINGS(StreetGangsSettings);
REGISTER_SETTINGS(StreetGangsJoinSettings);
REGISTER_SETTINGS(StreetGangsOutSettings);
REGISTER_SETTINGS(StreetGangRequestToMajorLeagueSettings);

// Picks the range from which a year's pay is drawn. A Thug is paid from the range named after
// officers, 600 to 1500 by default.
Range StreetGangsSettings::IncomeOf(StreetGangMemberRank rank) const {
    switch (rank) {
    case StreetGangMemberRank::Rookie:
        return RookieIncomePerHour;
    case StreetGangMemberRank::Thug:
        return OfficerIncomePerHour;
    case StreetGangMemberRank::Leader:
        return LeaderIncomePerHour;
    }
    // Reached only with a value outside the enum, since each named rank has returned above.
    return {};
}

// Someone without a membership is left alone: no diary line, no analytics event. A second call in
// a row therefore records nothing.
void StreetGangsUtils::Leave(ecs::Entity character, std::string_view diaryKey) {
    const auto* member = character.TryGet<StreetGangMemberComponent>();
    if (!member) return;
    Character& me = *character.At<CharacterComponent>().Character;
    me.AgeLog.AddRecord(StringUtils::Format(ToldTo(me, StreetGangsSettings::Get().GangsText, std::string(diaryKey)),
                                            {GetGangName(member->StreetGangType)}));
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::GangsLeave);
    // Removal comes last because member points into this component, and the diary line above still
    // reads the gang from it.
    character.Remove<StreetGangMemberComponent>();
}

namespace {

using StreetGangsUtils::GetGangName;

/// What the four parts of life on the corner share.
class StreetActivity : public Activity {
public:
    explicit StreetActivity(std::set<Type> entries = {}) : Activity(std::move(entries)) {}

protected:
    ActivityAbout About(Type) const override { return {.Words = StreetGangsSettings::Get().GangsText}; }
    // Empty by default: a system that only starts visits of its own through Happen has no steps to
    // offer for a button.
    Steps Flow(Visit&) override { return {}; }

    /// A visit that nobody asked for.
    void Happen(Steps steps) {
        // Put in front of the caller's steps, so the icon is set before any of them shows a popup.
        steps.insert(steps.begin(), Step(&WearPatch));
        Start(Type::StreetGangs, {.Steps = std::move(steps)});
    }
    static void WearPatch(Visit& visit) { visit.Icon = StreetGangsSettings::Get().Icon; }
    // Belongs in front of steps that call PlaceOf, which counts on the component being there.
    // Other events may have taken the membership since the visit was queued or the question was
    // asked.
    static void EndUnlessMember(Visit& visit) {
        if (!visit.MyEntity().Has<StreetGangMemberComponent>()) visit.End();
    }
    // Gives a reference into the component, so it must not be used after StreetGangsUtils::Leave
    // or a Remove. Callers that still need the gang's name copy it beforehand.
    static StreetGangMemberComponent& PlaceOf(Visit& visit) { return visit.MyEntity().At<StreetGangMemberComponent>(); }
    static InfoTextSettings RankLine(StreetGangMemberRank rank) {
        return {.Title = CommonText("rank"), .Value = Gangs::Word("street_rank/" + reflect::NameOf(rank))};
    }
    // The limit itself is already too old: with the default of 25, a member of 24 may stay and one
    // of 25 may not.
    static bool IsTooOld(const Character& character) {
        return character.AgeInYears() >= SettingsProvider::Get<StreetGangsOutSettings>().MaxToConsistAge;
    }
    /// The character, in the run in which a year of membership begins.
    ecs::Entity MemberOfNewYear() const {
        // A null entity stands for three cases: no year begins in this run, nobody is a member, or
        // the member is dying. Callers must test the result before use.
        return _years.Empty() || Members.Empty() || Death::IsDying(Members.First()) ? ecs::Entity() : Members.First();
    }

    // Matches one entity at most, because only the character gets the component. That is why First
    // is enough wherever it is used.
    ecs::Filter<ecs::Inc<CharacterComponent, StreetGangMemberComponent>> Members{this};

private:
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
};

/// One button: to join for a teenager, to leave for a member.
class NavigationElementStreetGangs : public StreetActivity {
    // Shows whether the character already belongs to a grown-up gang, which rules out joining a
    // street gang.
    ecs::Filter<ecs::Inc<CharacterComponent, GangMemberComponent>> _grownUpMembers{this};

public:
    NavigationElementStreetGangs() : StreetActivity({Type::StreetGangs}) {}

    // A member sees the button at whatever age, in order to leave. Anyone else needs an age within
    // AdultAge and no place in a grown-up gang. Prisoners see nothing, and neither does anybody
    // while gangs are switched off.
    bool CanDisplay(Type) override {
        auto me = CurrentCharacter();
        if (!me || me->IsPrisoner() || !Vitora::Application::IsGangsEnabled()) return false;
        return !Members.Empty() ||
               (_grownUpMembers.Empty() && S().AdultAge.Contains(static_cast<float>(me->AgeInYears())));
    }

private:
    static const StreetGangsJoinSettings& S() { return SettingsProvider::Get<StreetGangsJoinSettings>(); }

    // The text keys follow from membership: a member gets request_out_title, out_title and
    // out_description, anyone else the same keys with join.
    ActivityAbout About(Type type) const override {
        ActivityAbout about = StreetActivity::About(type);
        const std::string way = Members.Empty() ? "join" : "out";
        about.Header = "request_" + way + "_title";
        about.Title = way + "_title";
        about.Description = way + "_description";
        return about;
    }

    Steps Flow(Visit& visit) override {
        using Self = NavigationElementStreetGangs;
        WearPatch(visit);
        // Membership is checked again between the question and Leave, because the answer comes
        // later than the question and Leave reads the gang from the component.
        if (!Members.Empty()) return {Ask(&Self::AskToLeave), &EndUnlessMember, Result(&Self::Leave)};
        // CanDisplay hides the button in this state; the refusal answers a visit that begins all
        // the same.
        if (!_grownUpMembers.Empty()) return {Refuse({"member_other_gang_content", "member_other_gang_title"})};
        return {Ask(&Self::Offer), Result(&Self::Join)};
    }

    static InfoTextSettings FirstIncome(Visit& visit) {
        const Range& income = StreetGangsSettings::Get().RookieIncomePerHour;
        return {.Title = visit.Text("income"),
                .Value = visit.Text("year_range", {SumOfMoney(income.Min), SumOfMoney(income.Max)})};
    }

    DefaultPopup Offer(Visit& visit) {
        // The draw is stored in the visit through the reference, so Join enrols the character in
        // the very gang that the question named instead of drawing another.
        auto& gang = visit.Kept<StreetGangType>() = Extensions::GetRandomElement(reflect::ValuesOf<StreetGangType>());
        return {.ContentText = visit.Text("request_join_content", {GetGangName(gang)}),
                .ActionsSettings = {visit.Button("yes"), visit.Button("no", {End()})},
                .InfoTextSettings = {FirstIncome(visit)}};
    }

    // Reached only when the offer was accepted, as the "no" button ends the visit.
    DefaultPopup Join(Visit& visit) {
        const auto gang = visit.Kept<StreetGangType>();
        // The present age is stored as the age of entry; StreetGangRequestToMajorLeague later
        // counts the years of membership from it.
        visit.MyEntity().Put(StreetGangMemberComponent{gang, StreetGangMemberRank::Rookie, visit.Me().AgeInYears()});
        visit.Diary("join_log", {GetGangName(gang)});
        // The draw is doubled: the default range of 2 to 4 adds between 4 and 8 stress.
        visit.My(ParameterType::Stress).Inc(2 * S().TheStressOfJoining.GetRandom());
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::StreetGangsJoin);
        Announce();
        return {.ContentText = visit.Text("join_result_content", {GetGangName(gang)}),
                .InfoTextSettings = {RankLine(StreetGangMemberRank::Rookie), FirstIncome(visit)}};
    }

    DefaultPopup AskToLeave(Visit& visit) {
        return {.ContentText = visit.Text("request_out_content", {GetGangName(PlaceOf(visit).StreetGangType)}),
                .ActionsSettings = {visit.Button("leave_button"), visit.Button("stay_button", {End()})}};
    }

    DefaultPopup Leave(Visit& visit) {
        // Copied first, because the next call removes the component that holds the gang.
        const std::string name = GetGangName(PlaceOf(visit).StreetGangType);
        StreetGangsUtils::Leave(visit.MyEntity());
        Announce();
        return {.ContentText = visit.Text("out_result_content", {name})};
    }

    // Called after the component was put or removed, so that whoever handles these events finds
    // the new membership state.
    void Announce() {
        Home().Post(UpdateCurrentScreen{});
        Home().Post(ClearStoryCategoriesPoolEvent{});
    }
};
REGISTER_SYSTEM(NavigationElementStreetGangs);

/// Nobody stays on the corner for ever.
class StreetGangsOut : public StreetActivity {
public:
    void Run() override {
        StreetActivity::Run();
        // Only queues the visit; the membership ends in AgeOut. The age is looked at when a year
        // begins, not on every run.
        if (MemberOfNewYear() && IsTooOld(*CurrentCharacter())) Happen({Result(&StreetGangsOut::AgeOut)});
    }

private:
    // Takes the name before Leave removes the component, and passes a diary key of its own so that
    // the entry differs from that of leaving by choice.
    DefaultPopup AgeOut(Visit& visit) {
        const std::string name = GetGangName(PlaceOf(visit).StreetGangType);
        StreetGangsUtils::Leave(visit.MyEntity(), "too_old_for_this_out_log");
        return {.HeaderText = visit.Text("too_old_for_this_title"),
                .ContentText = visit.Text(AsToldTo(visit.Me(), visit.About.Words, "too_old_for_this_content"), {name})};
    }
};
REGISTER_SYSTEM(StreetGangsOut);

/// A member's year, and the steps up and down that stories and prison bring.
class StreetGangs : public StreetActivity {
    ecs::Filter<ecs::Inc<StreetGangMemberComponent, OccupationChanged>> _changed{this};
    ecs::Filter<ecs::Inc<StreetGangRankUpComponent>> _rankUps{this};
    ecs::Filter<ecs::Inc<StreetGangDeRankComponent>> _deRanks{this};

public:
    void Run() override {
        StreetActivity::Run();
        if (ecs::Entity member = MemberOfNewYear(); member && !CurrentCharacter()->IsPrisoner()) PassYear(member);
        // A member whose previous occupation was Prison and who is no prisoner now has got out, by
        // release or escape. That earns a promotion, asked for with the same component as other
        // rank-ups but marked FromPrison.
        for (ecs::Entity member : _changed)
            if (dynamic_cast<const Prison*>(member.At<OccupationChanged>().PreviousService.get()) &&
                !CurrentCharacter()->IsPrisoner())
                member.Put(StreetGangRankUpComponent{.FromPrison = true});
        for (ecs::Entity member : _rankUps) {
            // Read before the request is removed. Removing it here, not in the visit, keeps one
            // request from queuing a visit on each run.
            const bool fromPrison = member.At<StreetGangRankUpComponent>().FromPrison;
            member.Remove<StreetGangRankUpComponent>();
            Happen({&EndUnlessMember, [fromPrison](Visit& visit) { RankUp(visit, fromPrison); }});
        }
        for (ecs::Entity member : _deRanks) {
            member.Remove<StreetGangDeRankComponent>();
            Happen({&EndUnlessMember, &DeRank});
        }
    }

private:
    // An arrest doesn't cut the year short: the pay is drawn after it all the same. A Rookie gets
    // a single draw between 200 and 600 by default for the whole year.
    void PassYear(ecs::Entity member) {
        const auto& settings = StreetGangsSettings::Get();
        Character& me = *CurrentCharacter();
        if (Roll() < settings.PoliceCaptureChance)
            Crimes::Caught(Home(), me, *Crimes::Commit(me, CrimeType::StreetGangInvolvement));
        const Range income = settings.IncomeOf(member.At<StreetGangMemberComponent>().Rank);
        Gangs::PayOut(member, static_cast<float>(income.GetRandom()));
    }

    static void RankUp(Visit& visit, bool fromPrison) {
        auto& place = PlaceOf(visit);
        // Leader is the top. The visit then passes without a diary line, popup or analytics event,
        // even after prison.
        if (place.Rank == StreetGangMemberRank::Leader) return;
        // Relies on the enum being declared from lowest to highest: Rookie is 0, so the next rank
        // is 1, Thug. A new rank must be inserted in its proper place.
        const int rank = static_cast<int>(place.Rank) + 1;
        place.Rank = static_cast<StreetGangMemberRank>(rank);
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::StreetGangsPromotion, {{"StreetGangRank", rank}});
        // A promotion after prison leaves two entries: this one, and the after_prison or
        // after_escape line that TellRank writes.
        if (fromPrison) visit.Diary("rank_up_log", {GetGangName(place.StreetGangType)});
        TellRank(visit, !fromPrison                                ? "rank_up"
                        : visit.MyEntity().Has<EscapeeComponent>() ? "after_escape"
                                                                   : "after_prison");
    }

    // One step down: Leader becomes Thug, Thug becomes Rookie, and a Rookie stays Rookie.
    static void DeRank(Visit& visit) {
        auto& rank = PlaceOf(visit).Rank;
        rank = rank == StreetGangMemberRank::Leader ? StreetGangMemberRank::Thug : StreetGangMemberRank::Rookie;
        TellRank(visit, "de_rank");
    }

    // Call it after the rank has changed, because the popup shows the rank as it stands now. The
    // news is a key prefix: "de_rank" leads to de_rank_log, de_rank_title and de_rank_content, and
    // all three texts must exist.
    static void TellRank(Visit& visit, const std::string& news) {
        const std::string name = GetGangName(PlaceOf(visit).StreetGangType);
        visit.Diary(news + "_log", {name});
        visit.Show(ResultPopup{.HeaderText = visit.Text(news + "_title"),
                               .ContentText = visit.Text(news + "_content", {name}),
                               .InfoTextSettings = {RankLine(PlaceOf(visit).Rank)}});
    }
};
REGISTER_SYSTEM(StreetGangs);

/// Every second year a grown-up gang asks for who has made a name on the corner.
class StreetGangRequestToMajorLeague : public StreetActivity {
public:
    void Run() override {
        StreetActivity::Run();
        ecs::Entity member = MemberOfNewYear();
        if (!member || !IsDue(*CurrentCharacter(), member.At<StreetGangMemberComponent>())) return;
        std::vector<Gang> gangs = Gang::All();
        // Only ordinary gangs recruit from the corner; if the world has none, no visit is started
        // and the year passes quietly.
        std::erase_if(gangs, [](const Gang& gang) { return gang.Kind() != GangType::OrdinaryGang; });
        if (gangs.empty()) return;
        const Gang gang = Extensions::GetRandomElement(gangs);
        // The gang is captured by value, as the steps run after this method has returned. Pressed
        // is the index of the button in Invite: 0 accepts, anything else declines.
        Happen({Ask([gang](Visit& visit) { return Invite(visit, gang); }), &EndUnlessMember,
                [gang](Visit& visit) { visit.Pressed == 0 ? Accept(visit, gang) : Note(visit, gang, "decline"); }});
    }

private:
    ActivityAbout About(Type type) const override {
        return {.Words = StreetActivity::About(type).Words, .Header = "request_title", .ForAdults = true};
    }

    // Due after an even number of years, and years != 0 keeps the year of entry out, since 0 % 2
    // is 0 as well. With the defaults, someone who joined at 15 passes the age checks at 19, 21
    // and 23: 17 fails because the age must be above 17, and 25 is too old. A Rookie is never
    // asked.
    static bool IsDue(const Character& me, const StreetGangMemberComponent& place) {
        const int age = me.AgeInYears(), years = age - place.AgeOfEntry;
        return !me.IsPrisoner() && place.Rank != StreetGangMemberRank::Rookie && Adults(me) && !IsTooOld(me) &&
               age > SettingsProvider::Get<StreetGangRequestToMajorLeagueSettings>().RequiredAgeForMajorLeague &&
               years != 0 && years % 2 == 0;
    }

    // With the close button off, one of the two answers has to be pressed. Their order matters,
    // because Run takes the first for acceptance.
    static DefaultPopup Invite(Visit& visit, const Gang& gang) {
        Gangs::Dress(visit, gang);
        return {.ContentText = visit.Text("request_content", {GetGangName(PlaceOf(visit).StreetGangType), gang.Name()}),
                .ActionsSettings = {visit.Button("communication_accept"), visit.Button("communication_decline")},
                .CloseButtonActive = false};
    }

    // Reads the street gang from the component, so it must run before the membership is removed.
    // From two years on, the number of years goes in front of the other words: joined at 15 and
    // accepting at 19 gives accept_any_year_log with 4, street gang, new gang and its lowest rank
    // index.
    static void Note(Visit& visit, const Gang& gang, const std::string& answer) {
        const int years = visit.Me().AgeInYears() - PlaceOf(visit).AgeOfEntry;
        std::vector<StringUtils::Argument> words{GetGangName(PlaceOf(visit).StreetGangType), gang.Name(),
                                                 gang.RankName(0)};
        if (years >= 2) words.insert(words.begin(), years);
        visit.Diary(answer + (years < 2 ? "_one_year_log" : "_any_year_log"), words);
    }

    static void Accept(Visit& visit, const Gang& gang) {
        // Stops before anything is written or removed, so the street membership stays as it was.
        if (!Occupations::MayChange(visit.MyEntity())) return;
        Note(visit, gang, "accept");
        visit.MyEntity().Remove<StreetGangMemberComponent>();
        const float standing = GangsCommonSettings::Get().OrdinaryGangStandingRange.GetRandom();
        const float connections = GangsCommonSettings::Get().OrdinaryGangPoliceConnectionsRange.GetRandom();
        Gangs::Join(visit.MyEntity(), gang, standing, connections, "StreetGang");
        visit.World.Post(Resign{});
        Gangs::BeginAnew(visit);
        // Built after Join, so that the income and rank in the popup are those of the new gang.
        const Membership me(visit.MyEntity());
        visit.Show(ResultPopup{.ContentText = visit.Text("request_result_content", {gang.Name()}),
                               .InfoPriceSettings = {Gangs::IncomeLine(me.Income())},
                               .InfoTextSettings = {Gangs::RankLine(me)}});
    }
};
REGISTER_SYSTEM(StreetGangRequestToMajorLeague);

} // namespace
