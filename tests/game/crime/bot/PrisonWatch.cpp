/*
 * Follows simulated players into prison and out again, and fails when a minor meets what is meant
 * for adults. After each press PrisonWatch compares the present cell with the one it remembers;
 * from the difference it reads arrivals, ways out and recaptures. Outcomes without a state of
 * their own are recognised by the texts looked up for them. The "inmate" habit supplies the cases:
 * it has free players sentenced now and then and lets prisoners try the prison's entries.
 */
#include "game/career/OrganizationComponents.h"
#include "game/crime/prison/Sentence.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/crime/prison/situations/PrisonEventSettings.h"
#include "game/health/DeathSystem.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/Fight.h"
#include "game/social/romance/SexEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

// Looked up anew at each call, so no entity is kept from one press to the next.
ecs::Entity PrisonerEntity() { return Vitora::Model::Instance().GetFirst<CharacterComponent>(); }

/// Where people serve, what they meet there, how they get out and back in; and what a minor is spared.
class PrisonWatch : public bot::Watch {
    /// Outcomes that are known by their words: kind, name, file, key.
    struct Told {
        const char *Kind, *Name, *File, *Key;
        bool ForAdults;
    };
    // File and key must match the lookup exactly. If a text is renamed in the game, its outcome is
    // no longer reached.
    static constexpr Told Outcomes[] = {
        {"prison_gap", "escape", "crime/PrisonJob", "escape/agelog", false},
        {"prison_gap", "stuck", "crime/PrisonJob", "escape/agelog/fail", false},
        {"prison_gap", "nothing", "crime/PrisonJob", "nothing/agelog", false},
        {"prison_gap", "report", "crime/PrisonJob", "snitch/agelog", false},
        {"prison_maze", "won", "crime/PrisonEscape", "success_agelog", false},
        {"prison_maze", "lost", "crime/PrisonEscape", "failed_agelog", false},
        {"escapee_caught", "search", "crime/EscapeeSearch", "content/random/agelog", false},
        {"escapee_caught", "job", "crime/EscapeeSearch", "content/job/agelog", false},
        {"escapee_caught", "report", "crime/EscapeeSearch", "content/npc/agelog", false},
        {"prison_offer", "sex", "crime/PrisonCry", "suggest_sex", true},
        {"prison_offer", "drugs", "crime/PrisonMeditation", "drug_sentence", true},
        {"prison_offer", "find", "crime/PrisonLibrary", "find_drugs", true}};

    // The cell as it was after the last press; empty while the player is free.
    std::shared_ptr<Prison> _cell;
    // Date of the escape still being followed; empty once the player is back in a cell or the
    // escape is long past.
    std::optional<WorldDate> _escaped;
    std::vector<std::pair<WorldDate, bool>> _escapes; // when, and whether it ended in prison
    // Key of an adults' text looked up for a minor, kept until CheckMinor reports it.
    std::string _minorWasTold;

    void OnStart() override {
        Notes().KnowAll<PrisonSituationType>("prison_situation");
        for (const Told& told : Outcomes) Notes().Know(told.Kind, told.Name);
        for (const char* prison : {"teen", "minimum", "medium", "maximum"}) Notes().Know("prison", prison);
        for (const char* way : {"served", "appeal", "escape"}) Notes().Know("prison_way_out", way);
        auto& heard = engine::Single<LocalizationProvider>().OnFound;
        // The earlier handler is copied into the new one and called first, so others who listen
        // still hear each lookup.
        heard = [this, others = heard](const std::string& file, const std::string& key) {
            if (others) others(file, key);
            for (const Told& told : Outcomes) {
                if (file != told.File || key != told.Key) continue;
                Notes().Reach(told.Kind, told.Name);
                if (told.ForAdults && !IsAdult(Me())) _minorWasTold = key;
            }
        };
    }

    void AfterPress() override {
        // The cast gives null for a job, a school or no occupation, so an empty cell means not in
        // prison.
        auto cell = std::dynamic_pointer_cast<Prison>(Me().CurrentOccupation);
        // A new cell after freedom, with an escape still followed, marks the latest escape as
        // ended in prison. This must come before _escaped is cleared and before _cell is replaced
        // below.
        if (cell && !_cell && !_escapes.empty() && _escaped) _escapes.back().second = true;
        if (cell && cell != _cell) Notes().Reach("prison", cell->Configuration.Id);
        if (_cell && !cell) NoteWayOut();
        if (cell) _escaped.reset();
        // Once the player is no longer an escapee and 30 years have passed, the escape is
        // forgotten. A later sentence then does not count as a recapture.
        if (!cell && !PrisonerEntity().Has<EscapeeComponent>() && _escaped &&
            WorldDateModule::CurrentDate() - *_escaped >= WorldDate::FromYears(30))
            _escaped.reset();
        _cell = cell;
        if (cell && !IsAdult(Me())) CheckMinor();
    }

    void NoteWayOut() {
        // _cell is still the cell just left. With two years to go and no escapee mark the way out
        // is "appeal"; with no time left it is "served".
        bool escaped = PrisonerEntity().Has<EscapeeComponent>();
        Notes().Reach("prison_way_out", escaped ? "escape" : _cell->TimeLeft() > WorldDate{} ? "appeal" : "served");
        // One date goes both into _escaped and into the list, where false stands until a later
        // cell changes it.
        if (escaped) _escapes.emplace_back(*(_escaped = WorldDateModule::CurrentDate()), false);
    }

    // Needs _cell to be set, so AfterPress calls it after storing the present cell.
    void CheckMinor() {
        using enum NavigationElementType;
        auto& model = Vitora::Model::Instance();
        if (!_minorWasTold.empty()) Fail("a minor in prison reads " + _minorWasTold);
        if (_cell->Configuration.IsForAdults()) Fail("a minor is in a prison for adults");
        if (model.GetFirst<SexRequest>() || model.GetFirst<SexEvent>()) Fail("a minor in prison has a night");
        for (ecs::Entity fight : model.GetEntities<FightRequestFromNpc>())
            if (IsAdult(*fight.At<FightRequestFromNpc>().Npc)) Fail("an adult attacks a minor in prison");
        for (const auto& point : model.GetChildNavPointsOf(PrisonActivitiesScreen)) {
            if (point->Type == PrisonMasturbate || point->Type == PrisonVisit) Fail("a minor sees an adults' entry");
            // The entry may be shown to a minor as long as it is disabled, unlike the two above,
            // which may not appear at all.
            if (point->Type == PrisonMurder && point->Element->IsEnable(PrisonMurder)) Fail("a minor may kill");
        }
    }

    void OnYear() override {
        if (!Me().IsPrisoner()) return;
        using enum PrisonSituationType;
        auto drawn = Vitora::Model::Instance().GetTracker()->GetTracks<PrisonSituation>(WorldDateModule::CurrentDate());
        // Years in freedom have returned above, so this is the share of prison years with at least
        // one situation.
        Notes().Share("prison_years_with_a_situation", !drawn.empty());
        for (const auto& track : drawn) {
            auto type = track.Data.SituationType;
            Notes().Reach("prison_situation", reflect::NameOf(type));
            if (!IsAdult(Me()) && (type == Sex || type == GrabAss || type == Drugs || type == Hitman))
                Fail("a minor in prison meets " + reflect::NameOf(type));
        }
        // A cell holds eight others beside the player. While a change of occupation is pending the
        // number may differ.
        if (auto count = Cellmates(*PrisonerEntity().Home(), Me()).size();
            count != 8 && !Vitora::Model::Instance().GetFirst<ChangeOccupationRequest>()) // not while they move in
            Fail("there are " + std::to_string(count) + " cellmates");
    }

    void OnDeath() override {
        // Escapes less than ten years before death are left out, as there was little time to be
        // caught. One at 60 with death at 65 does not count.
        for (auto [date, caught] : _escapes)
            if (WorldDateModule::CurrentDate() - date >= WorldDate::FromYears(10))
                Notes().Share("escapees_caught", caught);
    }
};
REGISTER_WATCH(PrisonWatch);

/// Straight from the street to a cell; the way there through the court is the habit of those who like crime.
void GetSentenced(bot::Player& player) {
    auto crime = std::make_shared<Crime>(CrimeType::Burglary, WorldDateModule::CurrentDate());
    crime->Resolve();
    player.Me().CrimeHistoryList.Add(crime);
    // The second chance is asked only if the first fails: 40% get 2 years, 36% (0.6 of the
    // remaining 0.6) get 8, and 24% get 16.
    int years = player.Sometimes(0.4) ? 2 : player.Sometimes(0.6) ? 8 : 16;
    // The crime's id ties the sentence to the entry just added to the history. The last argument
    // is true for about one adult in twenty and false for each minor.
    auto place = PlaceInPrison(*PrisonerEntity().Home(), player.Me(), WorldDate::FromYears(years), crime->Id,
                               IsAdult(player.Me()) && player.Sometimes(0.05));
    // This only asks for the move. The wait lets the game carry it out, and the popups that follow
    // are then answered.
    PrisonerEntity().Put(ChangeOccupationRequest{place, std::nullopt});
    player.Wait(1);
    player.AnswerAll();
}

} // namespace

HABIT("inmate", "is sentenced again and again, and tries all there is in prison") {
    using enum NavigationElementType;
    // The capture copies the former routine before the assignment replaces it, so plain does not
    // call this lambda itself.
    habit.EachYear = [plain = habit.EachYear](bot::Player& player) {
        if (!player.Me().IsPrisoner()) {
            plain(player);
            // The ordinary year may have changed everything: an escapee goes to talk to people,
            // and a life that is over gets no sentence. Others are sentenced from 13 on, in about
            // one year of five.
            if (PrisonerEntity().Has<EscapeeComponent>())
                player.Visit(TalkInteraction);
            else if (!player.IsOver() && player.Me().AgeInYears() >= 13 && player.Sometimes(0.2))
                GetSentenced(player);
            // Someone sentenced just now starts on the prison's entries in the next year.
            return;
        }
        if (!PrisonerEntity().Has<PrisonJobComponent>()) player.Visit(PrisonJobVacancy);
        // Each entry has its own chance, so a year brings about 2.7 of these nine, 0.6 of the next
        // four and 0.09 of the three rash ones. That leaves most sentences long enough to try many
        // things.
        for (bot::Entry often : {PrisonGym, PrisonLibrary, PrisonMeditation, PrisonLetter, PrisonVisit, Infirmary,
                                 PrisonCry, PrisonMasturbate, TalkInteraction})
            if (player.Sometimes(0.3)) player.Visit(often);
        for (bot::Entry seldom : {Sentence, PrisonBribe, PrisonAppeal, PrisonEscape})
            if (player.Sometimes(0.15)) player.Visit(seldom);
        for (bot::Entry rash : {PrisonRiot, PrisonMurder, QuitPrisonJob})
            if (player.Sometimes(0.03)) player.Visit(rash);
    };
}
