/*
 * Sends simulated players into gangs and records how they fare. The habit at the end runs
 * WorkForTheGang once a year, which first tries to join and later works, recruits and challenges.
 * GangWatch looks on through its hooks: it compares membership after each press with the rank it
 * remembers, and turns what it gathered into shares and figures at death.
 */
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/events/GangEventPopup.h"
#include "game/crime/gangs/events/GangEventSettings.h"
#include "game/crime/gangs/street/StreetGang.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Shopping.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

/// How far members get and how they get out, and that the town stays a town.
class GangWatch : public bot::Watch {
    // Ages at the first joining and the first time at rank five. Joining again later does not move
    // them.
    std::optional<int> _joinedAt, _rankFiveAt;
    int _rank = -1; ///< the present one
    bool _sawPrison = false, _reachedTop = false, _toldOfLeaving = false;

    static const auto& Events() { return SettingsProvider::Get<GangEventsCommonSettings>(); }

    void OnStart() override {
        Notes().KnowAll<GangEventType>("gang event");
        for (const char* way : {"asked", "retired", "snitched"}) Notes().Know("way out of a gang", way);
    }

    void OnPopup(const PopupViewBase& popup) override {
        const auto* event = popup.Shows<GangEventPopup>();
        if (!event) return;
        // The popup shows an icon but no type, so the type is found through the settings. Events
        // with the same icon would all be noted.
        for (const auto& known : Events().Events)
            if (known.Icon == event->Icon) Notes().Reach("gang event", reflect::NameOf(known.EventType));
    }

    void OnAnalytics(const std::string& event, const engine::Analytics::Parameters&) override {
        if (event == "GangsLeave") _toldOfLeaving = true;
    }

    void AfterPress() override {
        const Membership me = Membership::Mine();
        // Cleared at each press, so the event explains a departure noticed at that same press and
        // no later one.
        const bool told = std::exchange(_toldOfLeaving, false);
        if (!me) {
            // The rank is still the one from before this press, and setting it to -1 counts each
            // departure once. Below rank 6 the way out is "asked"; from 6 on the analytics event
            // tells "retired" from "snitched".
            if (_rank >= 0) Notes().Reach("way out of a gang", _rank < 6 ? "asked" : told ? "retired" : "snitched");
            _rank = -1;
            return;
        }
        if (!IsAdult(Me())) Fail("a minor is in a grown-up gang");
        _rank = me.Rank();
        if (!_joinedAt) _joinedAt = Me().AgeInYears();
        if (!_rankFiveAt && _rank >= 5) _rankFiveAt = Me().AgeInYears();
        _sawPrison |= Me().IsPrisoner();
        _reachedTop |= _rank == TopGangRank;
    }

    void OnYear() override {
        for (const Gang& gang : Gang::All())
            if (gang.Zone() < 0 || gang.Zone() > 1) Fail(gang.Id() + " has a zone beyond the town");
    }

    void OnDeath() override {
        Notes().Share("ever_in_a_gang", _joinedAt.has_value());
        // People who were never members count in the first share alone, so those below are shares
        // of gangsters. Joining at 20 and reaching rank five at 27 gives the figure 7.
        if (!_joinedAt) return;
        Notes().Share("gangster_saw_prison", _sawPrison);
        Notes().Share("gangster_reached_rank_5", _rankFiveAt.has_value());
        Notes().Share("gangster_reached_the_top", _reachedTop);
        if (_rankFiveAt) Notes().Figure("gangster_years_to_rank_5", *_rankFiveAt - *_joinedAt);
    }
};
REGISTER_WATCH(GangWatch);

/// In a gang's popups the first answer goes ahead.
float GoesAhead(const bot::Answer& answer) { return answer.Place < 0 ? 0.05f : answer.Place == 0 ? 10.f : 0.3f; }

/// About one in three, and for life.
bool LovesMotorcycles(const Character& me) { return me.FirstName.size() % 3 == 0; }

void WorkForTheGang(bot::Player& player) {
    using enum NavigationElementType;
    // Conditions are checked before each visit, since the one before may have ended the life or
    // used up the entry's points. A missing block means no visit.
    auto visit = [&](bot::Entry entry, int times = 1) {
        const auto block = Vitora::Model::Instance().GetCurrentNavBlock();
        while (times-- > 0 && !player.IsOver() && block && !block->GetPointsOfType(entry).empty())
            player.Visit(entry, {}, GoesAhead);
    };
    const int age = player.Me().AgeInYears();
    if (!Membership::Mine()) {
        // Stands before the age check, so minors may look for a street gang too.
        if (!Vitora::Model::Instance().GetFirst<StreetGangMemberComponent>() && player.Sometimes(0.2))
            visit(StreetGangs);
        if (age < 18 || age > 45 || player.Me().CurrentOccupation) return;
        // A rider gets the licence and the motorcycle first, then knocks up to four times. He
        // returns even if refused, so he tries the ordinary gang only after 24.
        if (age <= 24 && LovesMotorcycles(player.Me())) {
            if (!player.Me().HaveDrivingLicense) player.Visit(DrivingLicense);
            bot::BuyDearest(player, AssetItemType::Motorcycle);
            for (int knock = 0; knock < 4 && !Membership::Mine(); ++knock) visit(MotoGang);
            return;
        }
        for (int knock = 0; knock < 4 && !Membership::Mine(); ++knock) visit(OrdinaryGang);
        return;
    }
    visit(StreetHustleActivity, 3);
    visit(SeekAJobActivity, 2);
    // The work above can end the membership, so it is asked for again before the rank is read.
    if (!Membership::Mine()) return;
    if (Membership::Mine().Rank() >= 3) visit(GangSquadRecruitMember);
    // Comes after recruiting, so a member won this year can already take part in a job.
    if (!Gangs::Squad().empty()) visit(GangPlanAJobActivity);
    visit(ChallengeYourSuperior);
    for (bot::Entry entry : {GangSquadGearUpMembers, LaunderMoney, BribePoliceOfficer, BribeThePolice, SeizeTerritory})
        if (player.Sometimes(0.3)) visit(entry);
    if (age >= 58 && player.Sometimes(0.5)) player.Visit(LeaveGang);
}

} // namespace

HABIT("gangster", "joins a gang, works its way up, and tries to get out when it is old") {
    using enum NavigationElementType;
    // An occupation would keep the player from joining, so the paths to honest work are closed.
    // LeaveGang is closed too, which leaves leaving to the yearly routine from 58 on.
    for (bot::Entry honest : {FullTimeJobs, ContinueEducation, JobRecruiter, VipVacanciesCategory, LeaveGang})
        habit.Likes[honest] = 0;
    habit.Visits[Gym] = 1;
    habit.EachYear = &WorkForTheGang;
}
