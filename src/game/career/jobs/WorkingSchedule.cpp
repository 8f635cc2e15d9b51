/*
 * Lets the player choose the weekly hours of the character's job, and makes those hours tell on
 * happiness and stress. A tap on the navigation button goes through OnTap to Ask, which offers the
 * working weeks of ScheduleSettings with their yearly pay, and the popup's button writes the
 * chosen hours into the job. Run later reads the hours back, looks them up with Find and applies
 * the effects of that week when a year turns. The hours stored in the job are what links the two
 * paths.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/jobs/Salary.h"
#include "game/career/jobs/ScheduleSettings.h"
#include "game/core/MathUtils.h"
#include "game/core/text/StringUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/ShowPopup.h"

#include <algorithm>

using namespace Components;

namespace {

/// How many hours a week somebody works. More hours bring more money and cost joy and rest.
class WorkingSchedule : public NavigationEntry {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<Tracker> _tracker{this};

public:
    WorkingSchedule() : NavigationEntry(NavigationBlockType::Main, NavigationElementType::WorkingSchedule) {}

    void Run() override {
        NavigationEntry::Run();
        // Only what follows is yearly; the base class above runs on every call.
        if (_years.Empty()) return;
        for (ecs::Entity entity : _characters) {
            const Character& character = *entity.At<CharacterComponent>().Character;
            auto job = JobOf(character);
            // Without a job, or with hours that match no offered week, happiness and stress stay
            // as they are this year.
            const HoursInWeek* week = job ? Find(job->HoursPerWeek()) : nullptr;
            if (!week) continue;
            // The ranges are meant for a whole year, so one draw from each is applied once and not
            // spread over the months.
            character.Parameters->Get(ParameterType::Happiness)->Inc(week->Happiness.GetRandom());
            character.Parameters->Get(ParameterType::Stress)->Inc(week->Stress.GetRandom());
        }
    }

    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    bool CanDisplay(NavigationElementType) override {
        for (ecs::Entity entity : _characters)
            if (JobOf(*entity.At<CharacterComponent>().Character)) return true;
        return false;
    }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, this);
        data.Title = WorkingScheduleText("title");
        data.InvertSliderColor = true;
        // Without a character the data keeps the progress that GetElementButtonData gave it.
        for (ecs::Entity entity : _characters) {
            data.ProgressTitle = LocalizationProvider::GetRandom("occupation_stress");
            data.Progress = StressOf(*entity.At<CharacterComponent>().Character);
        }
        return data;
    }

private:
    static const ScheduleSettings& Settings() { return SettingsProvider::Get<ScheduleSettings>(); }
    static std::string WorkingScheduleText(std::string_view key) {
        return LocalizationProvider::GetRandom(Settings().LocalizedText, key);
    }
    // Null without an occupation and also with one that is not a SimpleWorkService, so callers
    // must test the result.
    static std::shared_ptr<SimpleWorkService> JobOf(const Character& character) {
        return std::dynamic_pointer_cast<SimpleWorkService>(character.CurrentOccupation);
    }
    static float StressOf(const Character& character) {
        return character.Parameters->Get(ParameterType::Stress)->NormalizedValue();
    }
    /// None for hours that are no longer offered.
    static const HoursInWeek* Find(float hours) {
        const auto& weeks = Settings().HoursInWeeks;
        // The floats are compared exactly, so 40 finds a week of 40 but not one of 39.5. Of two
        // weeks with equal hours the first is found.
        auto found = std::ranges::find(weeks, hours, &HoursInWeek::Hours);
        // Points into the settings' own vector; Ask relies on this when it compares addresses.
        return found == weeks.end() ? nullptr : &*found;
    }
    // Cuts off the fraction without rounding, so 37.5 reads as 37.
    static std::string Whole(float hours) { return std::to_string(static_cast<int>(hours)); }

    void OnTap() override {
        // Sums today's visits of one kind: counts of 2 and 3 give 5. The sum only raises the
        // figure shown in the popup, not the hours stored in the job.
        int extra = 0;
        for (const auto& track : _tracker->GetTracks<OccupationActivityVisit>(WorldDateModule::CurrentDate()))
            if (track.Data.Id == "OccupationWorkHarder") extra += track.Data.Count;
        for (ecs::Entity entity : _characters) {
            auto character = entity.At<CharacterComponent>().Character;
            if (auto job = JobOf(*character)) Ask(*character, job, extra);
        }
    }

    void Ask(const Character& character, const std::shared_ptr<SimpleWorkService>& job, int extra) {
        // Shared, because the button's action runs after this function has returned and needs the
        // same object to find its dropdown.
        auto choice = std::make_shared<DropdownSettings<float>>();
        choice->Title = WorkingScheduleText("dropdown");
        // Stands for a job whose hours are no longer offered; otherwise the loop replaces it.
        choice->DefaultIndex = Settings().DefaultHoursInWeekIndex;
        for (const HoursInWeek& week : Settings().HoursInWeeks) {
            // Runs before Add, so the size is the index this week is about to get: with two
            // entries present it is 2.
            if (&week == Find(job->HoursPerWeek()))
                choice->DefaultIndex = static_cast<int>(choice->DropdownContent.size());
            // The job holds a monthly salary and ForHours takes a yearly one, so 1000 a month goes
            // in as 12000.
            float pay = Salary::ForHours(job->Salary * WorldDate::MonthsInYear, week.Hours);
            choice->Add(
                StringUtils::Format(WorkingScheduleText("choice"), {Whole(week.Hours), MathUtils::ToMoneyString(pay)}),
                week.Hours);
        }
        DefaultPopup popup;
        popup.HeaderText = WorkingScheduleText("title");
        popup.ContentText = WorkingScheduleText("content");
        popup.Icon = SettingsProvider::Get<Icons>().IconOf(NavigationElementType::WorkingSchedule);
        popup.InfoTextSettings = {
            {.Title = LocalizationProvider::GetRandom("Name"), .Value = character.FullName()},
            {.Title = LocalizationProvider::GetRandom("vacancy_weekly_hourly"),
             .Value = Whole(job->HoursPerWeek() + static_cast<float>(extra))},
            {.Title = LocalizationProvider::GetRandom("occupation"), .Value = job->Name(&character)}};
        // Both values are the same, so the bar shows the present stress without a change; a new
        // week is not felt before a year turns.
        popup.InfoBarSettings = {{.Title = LocalizationProvider::GetRandom("occupation_stress"),
                                  .Value = StressOf(character),
                                  .PreviousValue = StressOf(character),
                                  .InvertValue = true}};
        popup.DropdownSettings = {choice};
        popup.ActionsSettings = {{.Title = LocalizationProvider::GetRandom("ok"),
                                  .ActionWithInstance =
                                      [this, job, choice](PopupViewBase& view) {
                                          const auto& open = dynamic_cast<DefaultPopupView&>(view);
                                          // The dropdown is read while its popup is still open;
                                          // the hiding is posted afterwards.
                                          job->SetHoursPerWeek(open.GetDropdownValue(*choice));
                                          Home().Post(HideCurrentPopup{});
                                      },
                                  .DropdownsChoiceIsRequired = true}};
        Home().Post(ShowPopup(std::move(popup)));
    }
};
REGISTER_SYSTEM(WorkingSchedule);

} // namespace
