/*
 * Takes an application for a full-time job from the tapped row to the answer. A tap on a vacancy,
 * or a find of the recruiter, shows a popup whose button posts an application; a run that finds
 * the application decides it for the character, by hiring or turning down. The new job is
 * requested before the answer is shown, while the diary waits for the button of that answer. The
 * recruiter's vacancies are kept here until the year turns or the system is destroyed, and are
 * then expired.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/Occupations.h"
#include "game/career/jobs/Hiring.h"
#include "game/career/jobs/HiringPopups.h"
#include "game/career/jobs/JobSettings.h"
#include "game/career/jobs/Vacancy.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ShowPopup.h"

#include <algorithm>

using namespace Components;

namespace {

/// The list of full-time jobs, and what comes of applying for one.
class JobApplications : public NavigationDoor {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<ApplyJobButton>> _applications{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};
    ecs::Filter<ecs::Inc<RecruiterVacancyCreated>> _found{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<Tracker> _tracker{this};
    /// The recruiter's of this year; they expire like all others.
    std::vector<std::shared_ptr<Vacancy>> _recruited;

public:
    JobApplications() : NavigationDoor(NavigationBlockType::Main, {NavigationElementType::FullTimeJobs}) {}

    void Run() override {
        for (ecs::Entity application : _applications)
            for (ecs::Entity character : _characters) Decide(character, *application.At<ApplyJobButton>().Vacancy);
        for (ecs::Entity entity : _interactions) {
            const auto& tap = entity.At<NavElementInteraction>();
            if (tap.Type != NavigationElementType::Vacancy && tap.Type != NavigationElementType::VipVacancy) continue;
            // A row without an entity, or one whose entity has no vacancy, is ignored.
            auto* row = dynamic_cast<EntityElement*>(tap.NavElement.get());
            if (const auto* vacancy = row ? row->Entity.TryGet<VacancyComponent>() : nullptr) Show(vacancy->Vacancy);
        }
        // The old finds expire before the new ones are added, so a vacancy found in the same run
        // as the turn of the year is not lost at once.
        if (!_years.Empty()) ExpireRecruited();
        for (ecs::Entity event : _found) {
            Show(_recruited.emplace_back(event.At<RecruiterVacancyCreated>().Vacancy));
            // The event is used up here, or the next run would show the vacancy again.
            event.Destroy();
        }
    }
    void Destroy() override { ExpireRecruited(); }

    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationDoor::GetButtonData(type);
        // Without a character the state from the base class stays as it is.
        for (ecs::Entity character : _characters)
            data->DisableState = !IsAdult(*character.At<CharacterComponent>().Character);
        if (data->DisableState) data->Description = LocalizationProvider::GetRandom("vacancy_too_young");
        return data;
    }

private:
    void ExpireRecruited() {
        // The list is emptied before the first call, so none of these vacancies is expired a
        // second time from here.
        for (const auto& vacancy : std::exchange(_recruited, {})) vacancy->Expire();
    }

    void Show(const std::shared_ptr<Vacancy>& vacancy) {
        const SimpleWorkService& job = *vacancy->Service;
        for (ecs::Entity character : _characters)
            Home().Post(ShowPopup(DefaultPopup{
                .HeaderText = CommonText("occupation_job"),
                .ContentText = CommonText("vacancy_header"),
                .Icon = job.PositionConfiguration->IconSetting,
                .ActionsSettings = {{.Title = CommonText("vacancy_try"),
                                     .Action =
                                         [this, vacancy] {
                                             // The application is only posted here and judged
                                             // later in Decide; the captured pointer keeps the
                                             // vacancy alive while the popup is open.
                                             Home().Post(ApplyJobButton{vacancy});
                                             Home().Post(HideCurrentPopup{});
                                         }}},
                .InfoTextSettings = {{.Title = CommonText("vacancy_title"),
                                      .Value = job.Name(character.At<CharacterComponent>().Character.get())},
                                     {.Title = CommonText("vacancy_employer"), .Value = job.Organization->Name()}},
                .InfoPriceSettings = {
                    {.Title = CommonText("vacancy_salary"), .Value = MathUtils::ToMoneyString(job.Salary)}}}));
    }

    void Decide(ecs::Entity entity, Vacancy& vacancy) {
        // A person who may not change occupation gets no answer from here, and the vacancy is left
        // as it is.
        if (!Occupations::MayChange(entity)) return;
        const Character& character = *entity.At<CharacterComponent>().Character;
        const PositionConfiguration& position = *vacancy.Service->PositionConfiguration;
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        std::vector<std::string> reasons;
        // The reasons are filled along the way and matter only for a refusal; luck is part of the
        // answer, so a second call could differ.
        if (WouldHire(position, character, *_tracker, reasons))
            Hire(entity, vacancy);
        else
            TurnDown(character, position, reasons);
    }

    void Hire(ecs::Entity entity, Vacancy& vacancy) {
        auto character = entity.At<CharacterComponent>().Character;
        // A copy of the pointer, because the job is needed after the vacancy that held it is
        // destroyed.
        const auto job = vacancy.Service;
        vacancy.Destroy();
        Occupations::Change(entity, job);

        ResultPopup popup =
            HiringPopups::Hired(Home(), job->Organization->Name(), PopupSoundType::StartWork, [character, job] {
                // The button may be pressed late: if the character's occupation is not this job at
                // that moment, the diary says nothing.
                if (character->CurrentOccupation == job)
                    character->AgeLog.AddRecord(
                        StringUtils::Format(SettingsProvider::Get<JobSettings>()._text.StartJob(),
                                            {job->Name(character.get()), job->Organization->Name()}));
            });
        popup.AddTextInfo({.Title = CommonText("vacancy_accept_position"), .Value = job->Name(character.get())});
        popup.AddPriceInfo(
            {.Title = CommonText("vacancy_accept_salary"), .Value = MathUtils::ToMoneyString(job->Salary)});
        Home().Post(ShowPopup(std::move(popup)));
    }

    void TurnDown(const Character& character, const PositionConfiguration& position,
                  const std::vector<std::string>& reasons) {
        ResultPopup popup = HiringPopups::TurnedDown(Home(), reasons, PopupSoundType::Reject);
        // Only careers of the famous list the schools they ask for; a requirement whose education
        // has no settings is skipped, so there may be no such line.
        if (position.IsVipCareer() && !position._educationRequirements.IsMatch(character))
            for (const EducationRequirement& asked : position._educationRequirements.Requirements)
                if (const auto* school =
                        SettingsProvider::Get<EducationSettings>().GetServiceSettings(asked._educationType))
                    popup.AddTextInfo({.Title = CommonText("vacancy_denied_education"),
                                       .Value = Extensions::Capitalize(CommonText(school->_nameId))});
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM_AS(JobApplications, "Systems.Job.Simple.Job");

} // namespace
