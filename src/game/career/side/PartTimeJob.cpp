/*
 * Turns a tap on a part-time offer into a job. One system shows the terms in a popup, whose apply
 * button posts an ApplyPartTimeButton carrying the vacancy. The other picks that up, checks the
 * character, and hires or posts a refusal; an ApplyPartTimeComponent leads to hiring without that
 * check. In a run that sees a year pass, the second system also raises the stress of characters
 * who have such a job.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OccupationEvents.h"
#include "game/career/jobs/HiringPopups.h"
#include "game/career/jobs/JobSettings.h"
#include "game/career/side/PartTimeVacancy.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

namespace {

InfoTextSettings WeeklyHoursLine(const PartTimePositionConfiguration& position) {
    return {.Title = CommonText("vacancy_weekly_hourly"),
            .Value = StringUtils::Format(CommonText("vacancy_weekly_hourly_value"), {position.HoursPerWeek})};
}
// The vacancy's salary is hourly and the position turns it into a year's sum. The offer and the
// hiring popup both call this, so they quote the same figure.
InfoPriceSettings YearlyWageLine(const PartTimeVacancy& vacancy) {
    return {.Title = CommonText("vacancy_yearly_wage"),
            .Value = MathUtils::ToMoneyString(vacancy.PartTimePositionConfiguration->YearlyWage(vacancy.BaseSalary()))};
}

/// Tells the terms of the offer that was tapped.
class FindPartTimeJob : public ecs::System {
    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};

public:
    void Run() override {
        // The cast gives null for other navigation elements, so taps on those do nothing here.
        for (ecs::Entity tap : _taps)
            if (auto vacancy = std::dynamic_pointer_cast<PartTimeVacancy>(tap.At<NavElementInteraction>().NavElement))
                Show(vacancy);
    }

private:
    void Show(const std::shared_ptr<PartTimeVacancy>& vacancy) {
        const auto& position = *vacancy->PartTimePositionConfiguration;
        auto hide = [this] { Home().Post(HideCurrentPopup{}); };
        // The closure holds the vacancy itself, not the position reference above, so the offer
        // stays alive while the popup waits for an answer.
        auto apply = [this, vacancy, hide] {
            Home().Post(ApplyPartTimeButton{vacancy});
            hide();
        };
        Home().Post(ShowPopup(DefaultPopup{
            .HeaderText = CommonText("occupation_job"),
            .ContentText = CommonText("vacancy_apply_position"),
            .Icon = position.IconSetting,
            .ActionsSettings = {{.Title = CommonText("vacancy_try_to_get_job"), .Action = apply},
                                {.Title = CommonText("back"), .Action = hide}},
            .InfoTextSettings = {{.Title = CommonText("vacancy_title"), .Value = position.NameDefault()},
                                 {.Title = CommonText("vacancy_place"), .Value = position.PlaceNameDefault()},
                                 WeeklyHoursLine(position)},
            .InfoPriceSettings = {
                {.Title = CommonText("vacancy_hourly_rate"), .Value = MathUtils::ToMoneyString(vacancy->BaseSalary())},
                YearlyWageLine(*vacancy)}}));
    }
};
REGISTER_SYSTEM(FindPartTimeJob);

/// Hires the character for work on the side, which costs some rest every year.
class PartTimeJob : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<ApplyPartTimeComponent>> _arranged{this};
    ecs::Filter<ecs::Inc<ApplyPartTimeButton>> _applications{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};

public:
    void Run() override {
        // Neither the requirements nor a current job are looked at here. The request is destroyed
        // after the hiring because the vacancy is read out of it; left in place, it would hire
        // again in the next run.
        for (ecs::Entity request : _arranged) {
            for (ecs::Entity entity : _characters) Hire(entity, *request.At<ApplyPartTimeComponent>().PartTimeVacancy);
            request.Destroy();
        }
        for (ecs::Entity application : _applications)
            for (ecs::Entity entity : _characters)
                Decide(entity, *application.At<ApplyPartTimeButton>().PartTimeVacancy);
        // Everything below is yearly, so work for every run has to stand above this return. The
        // filter is only tested for being empty: two date entities in one run would still add
        // stress once.
        if (_years.Empty()) return;
        for (ecs::Entity entity : _characters)
            if (const Character& me = *entity.At<CharacterComponent>().Character; me.CurrentPartTimeOccupations)
                me.Parameters->Get(ParameterType::Stress)->Inc(Chance().Real(3, 7));
    }

private:
    // A character who already has a part-time job is passed over without a popup. The requirements
    // are tested at this point too, since the character may have changed after OfferSome listed
    // the vacancy.
    void Decide(ecs::Entity entity, const PartTimeVacancy& vacancy) {
        const Character& character = *entity.At<CharacterComponent>().Character;
        if (character.CurrentPartTimeOccupations) return;
        if (vacancy.PartTimePositionConfiguration->IsMatchVacancyRequirement(character)) return Hire(entity, vacancy);
        Home().Post(ShowPopup(HiringPopups::TurnedDown(Home(), {}, PopupSoundType::StartPartTime)));
    }

    void Hire(ecs::Entity entity, const PartTimeVacancy& vacancy) {
        auto character = entity.At<CharacterComponent>().Character;
        const PartTimePosition& position = vacancy.PartTimePositionConfiguration;
        auto job = std::make_shared<PartTimeServices>(BaseObject::NewId(), position, vacancy.BaseSalary());
        vacancy.Organization->AddService(job);
        entity.Put(ChangePartTimeOccupation{job});
        SetPartTimeOccupation(*character, job);

        ResultPopup popup = HiringPopups::Hired(
            Home(), vacancy.Organization->Name(), PopupSoundType::StartPartTime, [character, job, position] {
                // The callback runs later, when the job may have been left or changed; then no
                // start is logged. Pointers are compared, so a new job of the same position does
                // not match.
                if (character->CurrentPartTimeOccupations == job)
                    character->AgeLog.AddRecord(
                        StringUtils::Format(SettingsProvider::Get<JobSettings>()._text.StartPartTime(position->ID),
                                            {position->NameDefault()}));
            });
        popup.AddTextInfo(WeeklyHoursLine(*position));
        popup.AddPriceInfo(YearlyWageLine(vacancy));
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(PartTimeJob);

} // namespace
