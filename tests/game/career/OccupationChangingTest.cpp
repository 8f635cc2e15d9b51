/*
 * Follows one grown-up through changes of occupation in a played game. Become puts the request on
 * the character and lets the game settle, with a job newly made by Job or a school place found in
 * the world by Place. The tests then compare the current occupation with the periods in the
 * history, the age log and the finances popup.
 */
#include "engine/Random.h"
#include "game/career/OccupationEvents.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/crime/prison/Sentence.h"
#include "game/economy/FinancesEvents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/Productivity.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/InfoFrameView.h"
#include "support/PlayedLife.h"

#include <gtest/gtest.h>

using namespace Components;

namespace {

/// A grown-up with nothing to do yet.
struct OccupationChangingTest : PlayedLife {
    OccupationChangingTest() : PlayedLife(5) {
        Me->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(30);
    }
    // Fails if the request is still there after settling, so one that nobody handled shows here.
    // Whether the service was really taken up is left to the caller.
    void Become(std::shared_ptr<MainOccupation> service) {
        MyEntity.Put(ChangeOccupationRequest{std::move(service), std::nullopt});
        Game.Settle();
        EXPECT_FALSE(MyEntity.Has<ChangeOccupationRequest>());
    }
    // The productivity is set before hiring, so the change of occupation may still replace it.
    std::shared_ptr<SimpleWorkService> Job(float productivity) {
        auto positions = SettingsProvider::Get<PositionsSettings>().Configurations;
        auto job = JobPositionFactory::CreateMany(Me->CurrentLocation(), {positions.front()}).front();
        job->Productivity->Set(productivity);
        return job;
    }
    // Takes the first place of this type in any organization, without asking whether it is free,
    // and gives null if there is none.
    std::shared_ptr<EducationService> Place(EducationType type) {
        for (ecs::Entity entity : Model.GetEntities<OrganizationComponent>())
            for (const auto& service : entity.At<OrganizationComponent>().Organization->Services())
                if (auto place = std::dynamic_pointer_cast<EducationService>(service); place && place->Type == type)
                    return place;
        return nullptr;
    }
    // Looked up by the service itself, so returning to the same service finds the same entry. The
    // period is a copy and does not follow later changes.
    Period Held(const std::shared_ptr<MainOccupation>& service) const { return Me->OccupationHistory.At(service); }
};

TEST_F(OccupationChangingTest, LeadsFromSchoolToJobsAndOut) {
    auto school = Place(EducationType::PrimarySchool);
    float stress = Me->Parameters->Get(ParameterType::Stress)->Value();
    Become(school);
    EXPECT_EQ(Me->CurrentOccupation, school);
    EXPECT_NE(Me->AgeLog.LastRecord().Text.find("primary school"), std::string::npos);
    EXPECT_EQ(Me->Parameters->Get(ParameterType::Stress)->Value(), stress) << "the little ones don't mind";

    auto first = Job(50);
    Become(first); // its employer has to come into the world first
    EXPECT_EQ(Me->CurrentOccupation, first);
    EXPECT_EQ(first->HoursPerWeek(), 40);
    EXPECT_EQ(Held(school).EndDate, WorldDateModule::CurrentDate());
    auto second = Job(90);
    Become(second);
    // 20 is two fifths of the 50 given to the first job; the 90 set on the second does not survive
    // the change.
    EXPECT_EQ(second->Productivity->Value(), 20) << "experience counts, but not all of it";

    Model.Send(Resign{"I left."});
    Game.Settle();
    EXPECT_FALSE(Me->CurrentOccupation);
    EXPECT_EQ(Me->AgeLog.LastRecord().Text, "I left.");
    // Moving from the first job to the second is not counted as leaving; resigning is.
    EXPECT_EQ(Model.GetTracker()->EventsOf(LifeEventType::LeaveJob).size(), 1);
    EXPECT_EQ(Held(second).EndDate, WorldDateModule::CurrentDate());
    EXPECT_TRUE(Game.AgeUp()) << Game.Standing();
}

TEST_F(OccupationChangingTest, ReturnsFromPrisonToTheOldJob) {
    auto job = Job(50);
    Become(job);
    WorldDate began = Held(job).StartDate;
    // A year has to pass, or a period begun anew on return would have the same start date as the
    // old one.
    ASSERT_TRUE(Game.AgeUp()) << Game.Standing();
    auto prison = PlaceInPrison(*MyEntity.Home(), *Me, WorldDate::FromYears(5), "", false);
    Become(prison);
    EXPECT_EQ(Held(job).EndDate, WorldDateModule::CurrentDate());
    // Prison closes the job's period but gets no entry of its own.
    EXPECT_FALSE(Me->OccupationHistory.Has(prison));
    Become(job);
    // MinValue as the end marks a period that is still open.
    EXPECT_EQ(Held(job), (Period{began, WorldDate::MinValue})) << "as if nothing had been";
}

TEST_F(OccupationChangingTest, TheOverviewTellsWhatTheHoursBring) {
    auto job = Job(50);
    Become(job);
    job->Salary = 1000;
    job->SetHoursPerWeek(20);
    while (HeadlessGame::AnswerPopup()) Game.Settle();
    // Waiting popups are answered first, because the amounts are read from whichever popup is
    // current.
    Model.Send(ShowFinancesPopup{});
    Game.Settle();
    std::vector<std::string> amounts;
    PopupViewManager::Instance().CurrentPopup()->Each<InfoPriceView>(
        [&](InfoPriceView& line) { amounts.push_back(line.GetValueText()); });
    ASSERT_EQ(amounts.size(), 4u) << Game.Standing();
    // Without this, stof would stop at the comma and read 5,760 as 5.
    std::erase(amounts[1], ',');
    // 1000 * 12 * 0.96 is 11520 for a full week, and 20 of 40 hours bring half of it.
    EXPECT_NEAR(std::stof(amounts[1]), 5760, 5760 * 0.031) << "not a full week's pay";
}

} // namespace
