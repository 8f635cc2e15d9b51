#include "engine/ecs/Catalog.h"
#include "game/career/OrganizationComponents.h"
#include "game/career/jobs/Hiring.h"
#include "game/career/jobs/JobSettings.h"
#include "game/career/jobs/Vacancy.h"
#include "game/core/MathUtils.h"
#include "game/core/StringUtils.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/kit/SoundProvider.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ResultPopupView.h"
#include "game/ui/popups/ShowPopup.h"

#include <algorithm>

using namespace Components;

namespace {

/// The list of full-time jobs, and what comes of applying for one.
class JobApplications : public NavigationDoor {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<ApplyJobButton>> _applications{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _interactions{this};
    ecs::Service<Tracker> _tracker{this};

public:
    JobApplications() : NavigationDoor(NavigationBlockType::Main, {NavigationElementType::FullTimeJobs}) {}

    void Run() override {
        for (ecs::Entity application : _applications)
            for (ecs::Entity character : _characters) Decide(character, *application.At<ApplyJobButton>().Vacancy);
        for (ecs::Entity entity : _interactions) {
            const auto& tap = entity.At<NavElementInteraction>();
            if (tap.Type != NavigationElementType::Vacancy && tap.Type != NavigationElementType::VipVacancy) continue;
            auto* row = dynamic_cast<EntityElement*>(tap.NavElement.get());
            if (const auto* vacancy = row ? row->Entity.TryGet<VacancyComponent>() : nullptr) Show(vacancy->Vacancy);
        }
    }

    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationDoor::GetButtonData(type);
        for (ecs::Entity character : _characters)
            data->DisableState = !IsAdult(*character.At<CharacterComponent>().Character);
        if (data->DisableState) data->Description = LocalizationProvider::GetRandom("vacancy_too_young");
        return data;
    }

private:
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
        const Character& character = *entity.At<CharacterComponent>().Character;
        const PositionConfiguration& position = *vacancy.Service->PositionConfiguration;
        HapticProvider::Haptic(HapticPattern::MediumImpact);
        std::vector<std::string> reasons;
        if (WouldHire(position, character, *_tracker, reasons))
            Hire(entity, vacancy);
        else
            TurnDown(character, position, reasons);
    }

    void Hire(ecs::Entity entity, Vacancy& vacancy) {
        auto character = entity.At<CharacterComponent>().Character;
        const auto& job = vacancy.Service;
        vacancy.Destroy();
        entity.Put(ChangeOccupationRequest{job, std::nullopt});

        ResultPopup popup;
        popup.HeaderText = CommonText("vacancy_accept");
        popup.ContentText = StringUtils::Format(CommonText("vacancy_accept_organization"), {job->Organization->Name()});
        popup.Icon = SettingsProvider::Get<ResultSpriteSet>().SuccessImage;
        popup.SoundType = PopupSoundType::StartWork;
        popup.HapticType = HapticPattern::SoftImpact;
        popup.AddTextInfo({.Title = CommonText("vacancy_accept_position"), .Value = job->Name(character.get())});
        popup.AddPriceInfo(
            {.Title = CommonText("vacancy_accept_salary"), .Value = MathUtils::ToMoneyString(job->Salary)});
        popup.AddButton({.Title = CommonText("ok"), .Action = [this, character] {
                             if (const auto& now = character->CurrentOccupation)
                                 character->AgeLog.AddRecord(
                                     StringUtils::Format(SettingsProvider::Get<JobSettings>()._text.StartJob(),
                                                         {now->Name(character.get()), now->Organization->Name()}));
                             Home().Post(HideCurrentPopup{});
                             Home().Post(NavigationHome{});
                         }});
        Home().Post(ShowPopup(std::move(popup)));
    }

    void TurnDown(const Character& character, const PositionConfiguration& position,
                  const std::vector<std::string>& reasons) {
        std::string content;
        for (const std::string& reason : reasons)
            if (!reason.empty()) content += (content.empty() ? "" : "\n") + reason;

        ResultPopup popup;
        popup.HeaderText = CommonText("vacancy_denied");
        popup.ContentText = content.empty() ? CommonText("vacancy_denied_description") : content;
        popup.Icon = SettingsProvider::Get<ResultSpriteSet>().UnsuccessImage;
        popup.SoundType = PopupSoundType::Reject;
        popup.HapticType = HapticPattern::HeavyImpact;
        if (position.IsVipCareer() && !position._educationRequirements.IsMatch(character))
            for (const EducationRequirement& asked : position._educationRequirements.Requirements)
                popup.AddTextInfo(
                    {.Title = CommonText("vacancy_denied_education"), .Value = reflect::NameOf(asked._educationType)});
        popup.AddButton({.Title = CommonText("ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }});
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM_AS(JobApplications, "Systems.Job.Simple.Job");

} // namespace
