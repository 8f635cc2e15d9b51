/*
 * Registers samples of school, work and the search for a job. SampleCareer lives to a given age
 * and goes to the home page, from where Open follows a way of navigation entries one page at a
 * time. Employed, where a sample wants it, has to come before Open, so that the pages show the
 * job. The samples of the bill and the boss go on by changing the people around the character.
 */
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/school/EducationEvents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/Productivity.h"
#include "support/window/LifeSamples.h"

using namespace Components;

namespace {

using CareerEntry = NavigationElementType;

struct SampleCareer {
    SampleLife& Life;
    Vitora::Model& Model = Vitora::Model::Instance();

    SampleCareer(SampleLife& life, int age) : Life(life) {
        // Set before the new life begins, so it holds from its start.
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        life.NewLife();
        life.Live(age);
        Model.Send(NavigationHome{});
        life.Pass(1.5);
    }
    SampleCareer& Employed() {
        auto employer = JobPositionFactory::CreateJobOrganization(Model.GetCharacter()->CurrentLocation());
        auto job = JobPositionFactory::GenerateSimpleWorkService(*employer, PositionRef{"Waiter"}.Get(), 1500);
        job->Productivity->Set(55);
        // The job is asked for by a request on the character, not set directly. Settle gives the
        // game time to act on it before a page is opened.
        Model.GetFirst<CharacterComponent>().Put(ChangeOccupationRequest{job, std::nullopt});
        Life.Settle();
        return *this;
    }
    void Open(const std::vector<CareerEntry>& way) {
        for (CareerEntry entry : way) {
            // An entry is clicked by its type, so it has to be on the page that the entry before
            // it opened; the pass after it lets that page come up.
            Model.SendPointClickOfType(entry);
            Life.Pass(1.5);
        }
    }
};

} // namespace

LIFE_SAMPLE(CareerPupil) { SampleCareer(life, 15).Open({CareerEntry::CurrentOccupationScreen}); }
LIFE_SAMPLE(CareerWorker) { SampleCareer(life, 25).Employed().Open({CareerEntry::CurrentOccupationScreen}); }
LIFE_SAMPLE(CareerGroups) {
    SampleCareer(life, 25).Open({CareerEntry::OccupationScreen, CareerEntry::VipVacanciesCategory});
}
// At 16 the way leads through the current occupation; the samples aged 25 without a job start at
// the occupation screen.
LIFE_SAMPLE(CareerPartTime) {
    SampleCareer(life, 16).Open({CareerEntry::CurrentOccupationScreen, CareerEntry::FindPartTimeJob});
}
LIFE_SAMPLE(CareerFreelance) { SampleCareer(life, 25).Open({CareerEntry::OccupationScreen, CareerEntry::Freelance}); }
LIFE_SAMPLE(CareerKidsBill) {
    SampleCareer career(life, 45);
    // The money is there before the enrolment is asked for.
    career.Model.GetFirst<CharacterComponent>().At<Wallet>().Money->Inc(200000);
    ecs::Entity kid = SampleLife::Parent(); // somebody has to play the part
    kid.At<NpcComponent>().Npc->FamilyRelationship = FamilyRelationshipType::Kid;
    // Counted back from today's date in the game, so the child is 19 while the character is 45.
    kid.At<NpcComponent>().Npc->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(19);
    kid.Put(EducationEnrollmentRequest{EducationType::University, {}});
    life.Pass(3);
}
LIFE_SAMPLE(CareerBoss) {
    SampleCareer career(life, 25);
    career.Employed().Open({CareerEntry::CurrentOccupationScreen, CareerEntry::ColleaguesDirectory});
    // Goes through the colleagues' page opened above; entries that stand for no NPC are skipped.
    for (const auto& point : career.Model.GetNavPointsToDisplay())
        if (auto npc = NavigationUtils::NpcOf(*point); npc && npc->IsBoss()) {
            // Raised before the click, so the boss's page opens with both at 70.
            for (auto type : {ParameterType::Relationship, ParameterType::Sympathy})
                npc->Parameters->Get(type)->Set(70);
            // Clicks this very point, since a click by type couldn't tell the boss from a
            // colleague.
            EventSystem::Send(Messages::NavigationPointClick(point));
        }
    life.Pass(1.5);
    career.Open({CareerEntry::AskRise});
    // Found by its text, and there to be pressed once AskRise has opened its popup.
    life.Press(CommonText("activity_boss_knock"));
    life.Pass(2);
}
