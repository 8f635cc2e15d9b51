/*
 * Gives career tests an adult life with shortcuts into any school or job, through the years and to
 * a colleague's screen. Changes of occupation go through the same request component the game
 * handles, so time has to pass and popups have to be closed before the result can be read; the
 * helpers do both.
 */
#pragma once

#include "game/activities/Afternoon.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/Productivity.h"

/// A grown-up with a school diploma, who can be put into any school or job.
struct WorkingLife : Afternoon {
    WorkingLife() {
        // Tests pass several years, and a chance death would end them early.
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
        GiveDiploma(*Me, EducationType::HighSchool);
    }

    std::shared_ptr<EducationService> PlaceAt(EducationType type) {
        auto place = WorldGenerator::GenerateEducationService(type);
        // A direction is set only where the type has any. It is fixed, so tests can rely on
        // Architecture.
        if (place->Settings().HasStudyDirections()) place->StudyDirection = StudyDirectionType::Architecture;
        for (ecs::Entity entity : Model.GetEntities<Components::OrganizationComponent>())
            if (const auto& school = entity.At<Components::OrganizationComponent>().Organization; school->Teaches(type))
                school->AddService(place);
        return place;
    }
    void GiveDiploma(Person& person, EducationType type) {
        auto place = PlaceAt(type);
        place->EducationFinished = true;
        WorldDate today = WorldDateModule::CurrentDate();
        // Each call makes a new place as the key, so further diplomas add to the history.
        person.OccupationHistory[place] = {today - WorldDate::FromYears(1), today};
    }
    void Become(std::shared_ptr<MainOccupation> occupation) {
        MyEntity.Put(Components::ChangeOccupationRequest{std::move(occupation), std::nullopt});
        // Time must pass for the request to be carried out.
        Game.Pass(0.5);
        ClosePopups();
    }
    std::shared_ptr<SimpleWorkService> Employ(const char* position, float wealth = 90) {
        auto employer = JobPositionFactory::CreateJobOrganization(Me->CurrentLocation());
        auto job = JobPositionFactory::GenerateSimpleWorkService(*employer, PositionRef{position}.Get(), 3000);
        Become(job);
        // Looked up by id after the job has begun, then set, so the wealth a test asks for
        // replaces the generated one.
        auto& status =
            Components::FindOrganization(Model.GetEntities<Components::OrganizationComponent>(), employer->Id)
                .At<Components::OrganizationStatusComponent>();
        status.CurrentWealth = wealth;
        return job;
    }
    void ClosePopups() {
        Game.Settle();
        // Stops after 20 popups or when one cannot be answered, so a chain without end does not
        // hang the test.
        for (int tries = 0; tries < 20 && CurrentPopup() && Game.AnswerPopup(); ++tries) Game.Settle();
    }
    void GoHome() {
        Model.Send(Components::NavigationHome{});
        Game.Settle();
    }
    void NextYear() {
        GoHome();
        ASSERT_TRUE(Game.AgeUp()) << Game.Standing();
        ClosePopups();
    }
    /// The first one of the class or the office of whom this is true.
    ecs::Entity OpenScreenOf(const std::function<bool(const Npc&)>& wanted) {
        // Needs a current occupation, as the path leads through its screen.
        GoHome();
        Tap(Nav::CurrentOccupationScreen);
        Tap(Nav::ColleaguesDirectory);
        for (const auto& point : Model.GetNavPointsToDisplay())
            if (auto npc = NavigationUtils::NpcOf(*point); npc && wanted(*npc)) {
                EventSystem::Send(Messages::NavigationPointClick(point));
                Game.Settle();
                return NavigationUtils::EntityOf(*point);
            }
        // Ends the test with a clear reason rather than handing back an empty entity.
        throw std::runtime_error("nobody like that is listed");
    }
    bool Shows(const std::string& words) const {
        // A popup must be open.
        return HeadlessGame::WordsOf(*CurrentPopup()).find(words) != std::string::npos;
    }
};
