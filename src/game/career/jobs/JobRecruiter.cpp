/*
 * Sells the character a search for one position and turns the find into a vacancy. Flow sets the
 * order: Offer shows the fee, Search picks a position, Pay follows, and Introduce makes the job
 * and posts it. Search leaves its result in the visit under the type Found and Introduce reads it
 * from there, so the two must use the same type. A content check also holds the position settings
 * against the full list of study directions.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Vacancy.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"

struct JobRecruiterSettings : Settings::Base {
    FIELDS(JobRecruiterSettings, _age, _cost, _text)
    std::int32_t _age = 18;
    float _cost = 1000;
    LocalizedText _text{"career/JobRecruiter"};

    /// Whatever somebody has studied, he must be able to make something of it.
    void Check(ContentFaults& faults) const {
        // None counts as asked for from the start, so it raises no fault when no position names
        // it. Every other value of the enum must appear in the demands of at least one position.
        std::set<StudyDirectionType> asked{StudyDirectionType::None};
        for (const auto& position : SettingsProvider::Get<PositionsSettings>().Configurations)
            for (const auto& direction : position->_studyDirectionRequirements)
                asked.insert(direction._studyDirectionType);
        for (StudyDirectionType direction : reflect::ValuesOf<StudyDirectionType>())
            faults.Require(asked.contains(direction), "positions", "none asks for " + reflect::NameOf(direction));
    }
};
REGISTER_SETTINGS(JobRecruiterSettings);
REGISTER_CONTENT_CHECK(JobRecruiterSettings);

namespace {

/// Finds one job for a fee, if he can one that goes with what the character has learned.
class JobRecruiter : public Activity {
public:
    JobRecruiter() : Activity(Type::JobRecruiter) {}

private:
    using Found = std::vector<JobPositionFactory::Position>;
    static const JobRecruiterSettings& S() { return ActivitiesSettings::Get<JobRecruiterSettings>(); }

    ActivityAbout About(Type) const override {
        auto me = CurrentCharacter();
        // There may be no current character, so me is tested before its occupation is read.
        return {.MinAge = S()._age,
                .Words = S()._text,
                .Title = "job_recruiter_title",
                .Description = "job_recruiter_description",
                .Locked = me && me->CurrentOccupation ? "job_recruiter_occupied" : ""};
    }

    Steps Flow(Visit&) override {
        return {Ask(&JobRecruiter::Offer), &JobRecruiter::Search,
                Pay({.NoMoney = {"not_enough_money", {}, HapticPattern::Selection}, .StaysSpent = true}),
                &JobRecruiter::Introduce};
    }

    DefaultPopup Offer(Visit& visit) {
        InfoPriceSettings fee = visit.PriceLine("cost", S()._cost);
        fee.Value = StringUtils::Format("{0}", {S()._cost});
        return {.ContentText = visit.Text("job_recruiter_content"),
                .ActionsSettings = {visit.CancelButton(), visit.Button("job_recruiter_button")},
                .InfoPriceSettings = {fee}};
    }

    /// After the first time in a year he reads the diplomas only every other time.
    Steps Search(Visit& visit) {
        auto search = [&](JobGenerationMode mode) {
            using namespace JobPositionFactory;
            return GetPositionConfigurations(visit.Me(), 1, GetPositionsFilterCondition(visit.Me(), mode));
        };
        Found& found = visit.Kept<Found>();
        // When no visit is counted yet, the left side is true and no chance is drawn. Later the
        // diplomas matter only if the draw is below 50. Available then serves both a skipped
        // search and one that found nothing.
        if (Visits::Today(visit.Id()) == 0 || Chance().Real(0, 100) < 50)
            found = search(JobGenerationMode::JobRecruiter);
        if (found.empty()) found = search(JobGenerationMode::Available);
        if (!found.empty()) return {};
        engine::LogWarning("New job position is not generated");
        return {Refuse("job_recruiter_nothing")};
    }

    void Introduce(Visit& visit) {
        // Counted here and not in Search, so a visit that ends before this step does not use up
        // the sure look at the diplomas.
        Visits::Track(visit.Id());
        for (const auto& job : JobPositionFactory::CreateMany(visit.Me().CurrentLocation(), visit.Kept<Found>()))
            Home().Post(Components::RecruiterVacancyCreated{Vacancy::Create(job)});
    }
};
REGISTER_SYSTEM(JobRecruiter);

} // namespace
