/*
 * Checks the rules of working life in a world that runs the named systems. Worker begins a life,
 * makes its character twenty and, through Employ, gives it a job at an employer of known wealth. A
 * test then puts a request on the character's entity or posts an event, lets Frames or LiveOneYear
 * run the rules, and reads the outcome from the occupation, wallet, age log or vacancies. Job and
 * Employer look things up anew on each call, so they follow the character from one job to the
 * next.
 */
#include "game/career/CareerRequests.h"
#include "game/career/OccupationEvents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/ProductivitySettings.h"
#include "game/career/jobs/Salary.h"
#include "game/career/jobs/Vacancy.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/occupation/WorkComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/popups/ShowPopup.h"
#include "support/Life.h"

#include <gtest/gtest.h>

namespace {

/// Somebody of working age in a town with its rules of work.
struct Worker : Life {
    // Begin has to come before GrowTo, which writes to the character found through Self().
    Worker()
        : Life(5, {"DismissalSystem", "Systems.Job.Simple.Job", "PromotionSystem", "SalaryIncreaseSystem",
                   "OccupationChanging", "CharacterSalaryPaymentSystem", "SalaryPaymentSystem", "WorkingSchedule",
                   "ProductivitySystem", "VacancyCreationSystem"}) {
        Begin();
        GrowTo(20);
    }
    // Moves the birth date and not the world's date, so no years are lived through, and the
    // character can be made younger as well as older.
    void GrowTo(int years) { Self()->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(years); }
    ecs::Entity Me() { return All<CharacterComponent>().at(0); }
    // Null without an occupation and also when the occupation is not a job, such as a school.
    std::shared_ptr<SimpleWorkService> Job() {
        return std::dynamic_pointer_cast<SimpleWorkService>(Self()->CurrentOccupation);
    }
    // Several runs by default, so that a request and what follows from it are worked off. Tests
    // that watch single steps pass 1.
    void Frames(int count = 4) {
        for (int frame = 0; frame < count; ++frame) Rules.Run();
    }
    /// At an employer of this wealth.
    void Employ(const char* position, float wealth = 90, float productivity = 55) {
        auto organization = JobPositionFactory::CreateJobOrganization(Self()->CurrentLocation());
        auto job = JobPositionFactory::GenerateSimpleWorkService(*organization, PositionRef{position}.Get(), 3000);
        Me().Put(ChangeOccupationRequest{job, std::nullopt});
        Frames();
        // A failure here leaves Employ but not the calling test, which would go on without the
        // job.
        ASSERT_EQ(Job(), job);
        // Set after the change has gone through, because taking up a job can work out the
        // productivity anew.
        job->Productivity->Set(productivity);
        Employer().CurrentWealth = wealth;
        // Brought in line with the new wealth, so that writing it does not leave a difference in
        // status behind.
        Employer().PreviousStatusLevel = Employer().StatusLevel();
    }
    // Finds the employer by comparing organization pointers. The character must have an
    // occupation, since its organization is read for the comparison.
    OrganizationStatusComponent& Employer() {
        for (ecs::Entity entity : All<OrganizationStatusComponent>())
            if (entity.At<OrganizationComponent>().Organization == Self()->CurrentOccupation->Organization)
                return entity.At<OrganizationStatusComponent>();
        throw std::out_of_range("nobody employs the character");
    }
    float Money() { return Me().At<Wallet>().Money->Value(); }
    // Counts the log records from the given date on whose whole text equals one of the wordings of
    // the warning. The wordings are all tried because the log keeps the text and not its key.
    int Warnings(WorldDate from = {}) {
        int count = 0;
        for (const std::string& warning : LocalizationProvider::GetAll({}, "dismissal_warning_agelog"))
            for (const auto& [date, day] : Self()->AgeLog.Log())
                if (date >= from) count += static_cast<int>(std::ranges::count(day.Records, warning, &Record::Text));
        return count;
    }
};

float BasePay(const char* position) { return PositionRef{position}.Get()->BaseMonthSalary(); }

TEST(Job, OffersComeAnewEveryYearAndFamousOnesToAdultsOnly) {
    Worker town;
    auto famous = [&] {
        int count = 0;
        for (ecs::Entity entity : town.All<VacancyComponent>())
            count += entity.At<VacancyComponent>().Vacancy->Service->PositionConfiguration->IsVipCareer();
        return count;
    };
    // The year lived next makes the character 17, still too young for famous careers; the one
    // after that makes it 18, and they appear.
    town.GrowTo(16);
    town.LiveOneYear();
    std::size_t first = town.All<VacancyComponent>().size();
    EXPECT_GE(first, 5u);
    EXPECT_EQ(famous(), 0);
    // A weak pointer, so that the test does not itself keep the vacancy alive and can see when its
    // last owner lets go.
    std::weak_ptr<Vacancy> old = town.All<VacancyComponent>()[0].At<VacancyComponent>().Vacancy;
    town.LiveOneYear();
    EXPECT_TRUE(old.expired()) << "with its employer, whom nobody needs";
    EXPECT_EQ(famous(), 14) << "one for each career";

    std::size_t offers = town.All<VacancyComponent>().size();
    // Saved before Begin below starts another life and clears the vacancies.
    auto saved = town.Saved();
    WorldDate date = WorldDateModule::CurrentDate();
    town.Begin();
    EXPECT_TRUE(town.All<VacancyComponent>().empty()) << "a new life begins without them";
    // No year is lived in this life before the count, so the offers have to come from the save.
    Life loaded(6, {"VacancyCreationSystem"});
    loaded.Load(saved, date);
    EXPECT_EQ(loaded.All<VacancyComponent>().size(), offers);
}

TEST(Job, AnApplicationIsDecidedByWhatThePositionAsksFor) {
    Worker town;
    // Makes a new employer for each offer, so that the applications do not share one.
    auto offer = [&](const char* position) {
        auto organization = JobPositionFactory::CreateJobOrganization(town.Self()->CurrentLocation());
        return Vacancy::Create(
            JobPositionFactory::GenerateSimpleWorkService(*organization, PositionRef{position}.Get(), 1000));
    };
    // Compares with the very service offered. A character who keeps another job therefore counts
    // as refused.
    auto apply = [&](const std::shared_ptr<Vacancy>& vacancy) {
        town.World.Post(ApplyJobButton{vacancy});
        town.Frames();
        return town.Job() == vacancy->Service;
    };
    auto waiter = offer("Waiter");
    EXPECT_FALSE(apply(waiter)) << "without a diploma";
    // A finished high school in the history serves as the diploma; the empty period adds no years.
    auto school = std::make_shared<EducationService>("school", EducationType::HighSchool, 0.f);
    school->EducationFinished = true;
    town.Self()->OccupationHistory[school] = {};
    EXPECT_FALSE(apply(offer("Cook"))) << "without a year of work";
    // The same vacancy as before: being refused once has not used it up.
    EXPECT_TRUE(apply(waiter));
    EXPECT_TRUE(waiter->Service->Organization->SimpleVacancies.empty());
    EXPECT_EQ(town.Job()->HoursPerWeek(), 40);
    town.GrowTo(17);
    // The character is still a waiter here, so the refusal shows in the job staying as it was.
    EXPECT_FALSE(apply(offer("Loader"))) << "children don't work";
}

TEST(Job, PaysOnceAYearByTheHoursAndMore) {
    Worker town;
    town.Employ("Waiter", 75, 50);
    float before = town.Money();
    town.LiveOneYear();
    // 3000 a month for 12 months is 36000, and 0.96 of that is 34560.
    EXPECT_NEAR(town.Money() - before, 34560, 34560 * 0.031) << "3000 a month at 40 hours";
    EXPECT_EQ(town.Job()->Salary, 3000) << "nobody gets more for half the work";
    town.Job()->SetHoursPerWeek(20);
    // One point above the 50 of the first year, in which the salary stayed at 3000. The wealth is
    // put back too, since a year can change it.
    town.Job()->Productivity->Set(51);
    town.Employer().CurrentWealth = 75;
    before = town.Money();
    town.LiveOneYear();
    // The raise has to lie between 0.9 and 7.1 percent, so the new salary is between 3027 and
    // 3213.
    EXPECT_GT(town.Job()->Salary, 3000 * 1.009);
    EXPECT_LT(town.Job()->Salary, 3000 * 1.071);
    // Half the hours halve the yearly factor: 12 * 0.96 * 20 / 40 = 5.76. The tolerance is taken
    // from the old salary, 3000 * 5.76 = 17280.
    EXPECT_NEAR(town.Money() - before, town.Job()->Salary * 5.76, 17280 * 0.04);
}

TEST(Job, WorkingHarderCountsLessEachTimeOfAYear) {
    Worker town;
    town.Employ("Waiter", 90, 10);
    // Lower bounds, one for each request. The two checks below allow up to 25 more, so the first
    // request may lead from 10 to anything between 20 and 45.
    for (float expected : {20.f, 30.f, 40.f, 50.f, 50.f}) {
        // One request and one run at a time, so that each gain can be looked at by itself.
        town.Me().Put(WorkHarderRequestComponent{1});
        town.Frames(1);
        EXPECT_NEAR(town.Job()->Productivity->Value(), expected, 25);
        EXPECT_GE(town.Job()->Productivity->Value(), expected);
    }
    float most = town.Job()->Productivity->Value();
    town.Me().Put(WorkHarderRequestComponent{1});
    town.Frames(1);
    EXPECT_EQ(town.Job()->Productivity->Value(), most) << "enough for this year";
    town.LiveOneYear();
    EXPECT_EQ(town.Me().At<WorkHarderComponent>().Count, 0);
}

TEST(Job, LeadsUpTheLadderAndKeepsWhatWasEarnedAboveThePay) {
    Worker town;
    town.Employ("Waiter");
    town.Me().Put(BossPromotionComponent{});
    town.Frames();
    EXPECT_EQ(town.Job()->PositionConfiguration->Id, "Cook") << "the boss asks for nothing";
    // What was paid above the waiter's base is added to the cook's base. If the waiter's base were
    // 2000, the cook would get 1000 above his own.
    EXPECT_FLOAT_EQ(town.Job()->Salary, BasePay("Cook") + 3000 - BasePay("Waiter"));
    EXPECT_FALSE(town.Me().Has<BossPromotionComponent>());
    // 22 is two fifths of the 55 that Employ set by default.
    EXPECT_NEAR(town.Job()->Productivity->Value(), 22, 1) << "new work has to be learned";
    // Even full productivity does not bring the next promotion after one year, while the story
    // request below does so at once.
    town.Job()->Productivity->Set(100);
    town.LiveOneYear();
    EXPECT_EQ(town.Job()->PositionConfiguration->Id, "Cook") << "too early for the next one";
    town.Me().Put(StoryPromotionRequest{});
    town.Frames();
    EXPECT_EQ(town.Job()->PositionConfiguration->Id, "HeadChef");
    // Here the salary is the bare base of the new position, with nothing added as after the boss's
    // promotion.
    EXPECT_FLOAT_EQ(town.Job()->Salary, BasePay("HeadChef"));
}

TEST(Job, EndsInMoreThanOneWay) {
    // Ends is checked twice: by the job being gone and by its period closing today. Why names the
    // case when a check fails.
    struct Case {
        const char* Why;
        bool Ends;
        std::function<void(Worker&)> Happens;
    };
    const std::vector<Case> cases = {
        {"nothing", false, [](Worker&) {}},
        {"the employer is broke", true, [](Worker& town) { town.Employer().CurrentWealth = 0; }},
        {"the boss", true, [](Worker& town) { town.Me().Put(BossDismissalRequest{"Out."}); }},
        {"a story", true, [](Worker& town) { town.Me().Put(StoryDismissalRequest{Initiator::Npc}); }},
        {"an activity", true, [](Worker& town) { town.Me().Put(DismissalRequestFromActivities{}); }},
        {"the worker", true, [](Worker& town) { town.World.Post(Resign{"I left."}); }},
    };
    for (const Case& c : cases) {
        Worker town;
        town.Employ("Waiter");
        // Kept because Job() is null after a dismissal, while the history is still looked up by
        // this service.
        auto job = town.Job();
        c.Happens(town);
        town.Frames();
        EXPECT_EQ(town.Job() == nullptr, c.Ends) << c.Why;
        EXPECT_EQ(town.Self()->OccupationHistory.At(job).EndDate == WorldDateModule::CurrentDate(), c.Ends) << c.Why;
    }
}

TEST(Job, BadWorkIsForgivenForTwoYears) {
    Worker town;
    town.Employ("Waiter", 90, 0);
    EXPECT_EQ(town.Warnings(), 0);
    town.LiveOneYear();
    EXPECT_TRUE(town.Job()) << "whatever chance says";
    EXPECT_EQ(town.Warnings(), 0) << "not in the first year";
    // Dismissal is left to chance, so the loop gives it up to 60 years and stops as soon as the
    // job is gone.
    for (int year = 0; year < 60 && town.Job(); ++year) {
        // Productivity, wealth and age are put back each year, so that bad work stays the reason
        // and neither a poor employer nor old age gets in between.
        town.Job()->Productivity->Set(0);
        town.Employer().CurrentWealth = 90;
        town.GrowTo(25);
        town.LiveOneYear();
        if (year == 0)
            EXPECT_EQ(town.Warnings(WorldDateModule::CurrentDate()), 1) << "in the year that can still be better";
    }
    EXPECT_FALSE(town.Job());
    // Counted over the whole life: further bad years add no second warning.
    EXPECT_EQ(town.Warnings(), 1) << "it stays dangerous";
}

TEST(Job, WhoHasLostItSinceIsNotWarned) {
    for (bool isLost : {false, true}) {
        Worker town;
        town.Employ("Waiter", 90, 0);
        town.LiveOneYear();
        town.Job()->Productivity->Set(0);
        // The year is turned by hand instead of with LiveOneYear, so that the test can step in
        // between two runs of the rules.
        Vitora::Model::Instance().NextIteration();
        // After this single run the warning is not yet written. An occupation lost now has to stop
        // it, or somebody without a job would be warned about it.
        town.Rules.Run();
        if (isLost) town.Me().Put(ChangeOccupationRequest{}); // of an illness, say
        town.Frames();
        EXPECT_EQ(town.Warnings(), isLost ? 0 : 1);
    }
}

TEST(Job, NobodyRisesToARungThatHasClosed) {
    Worker town;
    town.Employ("FundManager");
    // The status is handed in directly, so no frames are needed. With a wealth of 250 the next
    // rung exists; with 150 there is none and the result is null, compared here as an empty text.
    for (auto [wealth, expected] : {std::pair{250.f, "CompanyPresident"}, {150.f, ""}}) {
        const OrganizationStatusComponent status{.CurrentWealth = wealth, .PreviousStatusLevel = 2};
        const auto next = JobPositionFactory::NextPositionOfCharacter(*town.Job(), &status);
        EXPECT_EQ(next ? next->Id : "", expected);
    }
}

} // namespace
