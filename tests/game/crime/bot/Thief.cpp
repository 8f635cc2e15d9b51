/*
 * Adds two things to the bot that plays the game: a watch that notes what comes of crimes, and a
 * habit of committing them. OnStart declares the notes that may be reached. Listeners on
 * components, laid after a press, and the texts of popups then mark them as reached. What is known
 * of one case arrives in separate components, so it gathers in _hearing until the verdict reads
 * it. At the turn of a year the watch also fails the run if a case is still open or a minor has
 * committed a grave crime.
 */
#include "game/crime/Detention.h"
#include "game/crime/court/CourtCase.h"
#include "game/crime/lawsuit/Lawsuits.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

/// What comes of crimes: at the arrest, in court, and years later.
class JusticeWatch : public bot::Watch {
    /// The case that is being heard, as far as it was seen.
    struct Hearing {
        // Three listeners write these at different steps of a case, and OnVerdict reads them
        // together. A step that does not happen leaves its flag false.
        bool Helped = false, FreeLawyer = false, Denied = false;
    } _hearing;
    int _arrests = 0;

    /// Outcomes, and the words by which they are known.
    static const std::vector<std::tuple<const char*, const char*, const char*>>& Told() {
        // A row holds the outcome, the text file and the key in it. OnStart needs just the first
        // column, while OnPopup matches by all three.
        static const std::vector<std::tuple<const char*, const char*, const char*>> told{
            {"bribe_taken", "crime/Detention", "bribe_successful"},
            {"bribe_too_high", "crime/Detention", "bribe_no_money"},
            {"got_away", "crime/Detention", "getaway_successful"},
            {"old_crime_solved", "crime/OldCrimes", "content"},
            {"lawsuit_won", "crime/Lawsuit", "win/court"},
            {"lawsuit_lost", "crime/Lawsuit", "lose/court"},
            {"appeal_won", "crime/PrisonAppeal", "successful"},
            {"appeal_lost", "crime/PrisonAppeal", "unsuccessful"}};
        return told;
    }
    static ecs::World& Town() { return *Vitora::Model::Instance().World(); }
    template<class Component> void WhenAnyGets(std::function<void(ecs::Entity)> see) {
        // Besides keeping the tokens, the list tells AfterPress by being empty that nobody listens
        // yet.
        _listening.push_back(ecs::Query<ecs::Inc<Component>>(Town()).Listen(std::move(see)));
    }
    std::vector<ecs::ListenerToken> _listening;

    void OnStart() override {
        // With the list emptied, the next AfterPress subscribes again, to the world the model
        // holds by then.
        _listening.clear();
        for (const auto& [outcome, file, key] : Told()) Notes().Know("justice", outcome);
        // These are not in Told() because they are noticed by components, not by the words of a
        // popup.
        for (const char* outcome : {"acquitted", "convicted", "life", "reimbursed"}) Notes().Know("justice", outcome);
        // Listen() builds the same strings with std::to_string, so the spelling has to match.
        for (const char* years : {"-1", "0", "1", "2"}) Notes().Know("years_added_at_arrest", years);
        Notes().KnowAll<LawyerCourtType>("lawyer");
        Notes().KnowAll<CrimeType>("tried_for");
        Notes().KnowAll<CivilProcedureType>("grounds_to_sue");
    }

    void Listen() {
        WhenAnyGets<DetentionProcess>([this](ecs::Entity) { ++_arrests; });
        WhenAnyGets<ArrestInit>([this](ecs::Entity entity) {
            int years = entity.At<ArrestInit>().AdditionalSentenceYears;
            // Assigning a whole new Hearing also clears the lawyer and the plea of the case
            // before. Added years of -1 or 0 count as helped, 1 or 2 do not.
            _hearing = {.Helped = years <= 0};
            Notes().Reach("years_added_at_arrest", std::to_string(years));
        });
        WhenAnyGets<ArrestProcess>([this](ecs::Entity entity) {
            LawyerCourtType lawyer = entity.At<ArrestProcess>().LawyerCourtType;
            Notes().Reach("lawyer", reflect::NameOf(lawyer));
            _hearing.FreeLawyer = lawyer == LawyerCourtType::FreeLawyer;
        });
        WhenAnyGets<ArraignmentProcess>([this](ecs::Entity entity) {
            _hearing.Denied = entity.At<ArraignmentProcess>().Status != ArraignmentStatus::Confess;
        });
        WhenAnyGets<VerdictInit>([this](ecs::Entity entity) { OnVerdict(CourtCase(Town(), entity)); });
        WhenAnyGets<CivilProcedureInit>([this](ecs::Entity entity) {
            Notes().Reach("grounds_to_sue", reflect::NameOf(entity.At<CivilProcedureComponents>().Info.Type));
        });
        WhenAnyGets<ReimbursementProcess>([this](ecs::Entity) { Notes().Reach("justice", "reimbursed"); });
    }

    void OnVerdict(const CourtCase& courtCase) {
        using enum CrimeType;
        CrimeType crime = courtCase.Crime().CrimeType;
        // A term below 1 is noted as acquitted; the life flag matters to that note from a term of
        // 1 upwards.
        bool home = courtCase.Record().term < 1, life = courtCase.Record().lifeSentence;
        Notes().Reach("tried_for", reflect::NameOf(crime));
        Notes().Reach("justice", home ? "acquitted" : life ? "life" : "convicted");
        // The outcomes above are noted for minors too, the shares below for adults alone.
        if (!IsAdult(Me())) return;
        if (crime == Murder || crime == PrisonMurder || crime == Hitman) Notes().Share("murder_ends_with_life", life);
        // A shoplifter with 0 added years, a free lawyer and a confession enters this share, as
        // true if the term is 0. With 1 added year the case is not counted at all.
        if ((crime == Shoplifting || crime == Vandalize || crime == MailTheft) && _hearing.Helped &&
            _hearing.FreeLawyer && !_hearing.Denied)
            Notes().Share("meek_and_petty_go_home", home);
    }

    void AfterPress() override {
        // Without this check a later press would add a second set of listeners, and one arrest
        // would be counted twice.
        if (_listening.empty()) Listen();
    }

    void OnPopup(const PopupViewBase& popup) override {
        // A popup without such a text gives null here and matches no row.
        const auto* content = const_cast<PopupViewBase&>(popup).Find<ui::Text>("content");
        for (const auto& [outcome, file, key] : Told())
            if (content && bot::Answer{.Title = content->Value}.Says({file}, key)) Notes().Reach("justice", outcome);
    }

    void OnYear() override {
        if (!ecs::Query<ecs::Inc<CourtComponents>>(Town()).Empty() ||
            !ecs::Query<ecs::Inc<DetentionProcess>>(Town()).Empty())
            Fail("a case is open, and nothing is asked");
        using enum CrimeType;
        for (const auto& crime : Me().CrimeHistoryList)
            if (!IsAdult(Me()) &&
                std::ranges::count(std::array{Murder, PrisonMurder, Hitman, TrainRobbery, Embezzlement},
                                   crime->CrimeType))
                Fail("a minor has committed " + reflect::NameOf(crime->CrimeType));
    }

    void OnDeath() override { Notes().Share("ever_arrested", _arrests > 0); }
};
REGISTER_WATCH(JusticeWatch);

} // namespace

HABIT("thief", "steals what it can, now and then does worse, and sues whoever hits back") {
    using enum NavigationElementType;
    for (bot::Entry often : {Shoplifting, Vandalize, MailTheft, Embezzlement}) habit.Visits[often] = 0.25f;
    habit.Visits[Burglary] = 0.1f;
    habit.Visits[TrainRobbery] = 0.08f;
    habit.Visits[Murder] = 0.015f;
    habit.Visits[Hitman] = 0.04f;
    // These two are no crimes but legal steps, whose popups supply the lawsuit and appeal outcomes
    // that JusticeWatch looks for.
    habit.Visits[Lawsuit] = habit.Visits[PrisonAppeal] = 0.3f;
}
