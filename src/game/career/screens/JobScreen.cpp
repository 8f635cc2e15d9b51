/*
 * Fills the general occupation screen with what belongs to a full-time job: its entries, its
 * texts, its profile and the question before resigning. IsMine decides which occupations it
 * serves, and Profile depends on that choice, because it casts the current occupation without a
 * check of its own.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/JobSettings.h"
#include "game/career/screens/OccupationScreen.h"
#include "game/core/MathUtils.h"
#include "game/model/occupation/Productivity.h"

namespace {

/// The screen of a full-time job.
class JobScreen : public OccupationScreen {
    using Type = NavigationElementType;

    static const JobText& Texts() { return SettingsProvider::Get<JobGenerationSettings>()._text; }

    // The pointer turns into true for SimpleWorkService and for types derived from it.
    bool IsMine(const MainOccupation& occupation) const override {
        return dynamic_cast<const SimpleWorkService*>(&occupation);
    }
    // The map is static because a reference to it is returned; it is built at the first call.
    // Entries with empty braces set no texts here.
    const std::map<Type, EntryTexts>& Entries() const override {
        static const std::map<Type, EntryTexts> entries = {
            {Type::CurrentOccupationScreen, {}},
            {Type::CurrentOccupationProfile, {}},
            {Type::OccupationProductivity, {.ButtonTitle = "occupation_productivity"}},
            {Type::ColleaguesDirectory, {}},
            {Type::OccupationResign, {}},
            {Type::OccupationWorkHarder,
             {.ButtonTitle = "occupation_work_harder", .PopupHeader = "occupation_work_harder_pp_title"}},
            {Type::OccupationSkip,
             {.ButtonTitle = "occupation_skip_work", .PopupHeader = "occupation_skip_work_pp_title"}},
        };
        return entries;
    }
    // The order counts: the text of the action, the CD text, then the diary text. SkipWorkTexts
    // follows the same order.
    ActionTexts WorkHarderTexts() const override {
        return {Texts().WorkHarderText(), Texts().WorkHarderCDText(), Texts().WorkHarderDiaryText()};
    }
    ActionTexts SkipWorkTexts() const override {
        return {Texts().SkipWorkText(), Texts().SkipWorkCDText(), Texts().SkipWorkDiaryText()};
    }

    // The character must have a job here: the cast to a reference throws for another kind of
    // occupation, and a null occupation must not be dereferenced.
    OccupationPopup Profile(const Character& character) override {
        const auto& job = dynamic_cast<const SimpleWorkService&>(*character.CurrentOccupation);
        float productivity = job.Productivity->NormalizedValue();
        // The conversion drops a fraction, so 2.9 years are shown as 2.
        int years = static_cast<int>(character.GetTotalYearsInOrganization(*job.Organization));
        OccupationPopup popup;
        popup.OrganizationNameText = job.Organization->Name();
        // Taken from the entry's own button, so both show the same picture. The button data must
        // be present, as the result is dereferenced unchecked.
        popup.Icon = GetButtonData(Type::CurrentOccupationProfile)->Icon;
        popup.InfoTextSettings = {{.Title = CommonText("occupation_position"), .Value = job.Name(&character)},
                                  {.Title = CommonText("occupation_years_in_company"), .Value = std::to_string(years)}};
        // The salary is kept per month and shown per year: 2000 becomes 24000.
        popup.InfoPriceSettings = {{.Title = CommonText("occupation_salary"),
                                    .Value = MathUtils::ToMoneyString(job.Salary * WorldDate::MonthsInYear)}};
        // The previous productivity equals the present one, because looking at the profile changes
        // nothing.
        popup.InfoBarSettings = {
            {.Title = CommonText("occupation_productivity"), .Value = productivity, .PreviousValue = productivity},
            PopularityBar(character)};
        popup.ActionButtonSetting = Ok();
        return popup;
    }

    // Only asks; the diary text about ending the job is prepared beforehand and handed over with
    // the question.
    void OnClickResign(const Character& character) override {
        AskToResign(CommonText("occupation_resign_pp_title"), CommonText("occupation_resign_pp_text"),
                    JobTexts::AboutJob(SettingsProvider::Get<JobSettings>()._text.EndJobSelf(), character));
    }
};
REGISTER_SYSTEM_AS(JobScreen, "Systems.NavigationElements.Occupation.Job");

} // namespace
