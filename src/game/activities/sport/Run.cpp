/*
 * Offers a run as a four-step activity: a limit on visits, a popup asking for pace and time, a
 * story, and a result. The settings hold the choices of minutes, the reward ranges and a speed
 * span for each pace, which the content check verifies. Both answers from the popup travel inside
 * the visit and are read back by type once the story is over. The result then pays out fading
 * rewards, writes the diary and works out the distance covered.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Rewards.h"
#include "game/core/Chance.h"
#include "game/stories/StoryRequests.h"

ENUM(RunType, Jogging, Normal, SpeedRun, StayerRun)

/// Kilometres an hour.
struct RunDistanceSettings {
    FIELDS(RunDistanceSettings, RunType, Min, Max)
    ::RunType RunType = ::RunType::Jogging;
    int Min = 0, Max = 0;
};

struct RunSettings : Settings::Base {
    FIELDS(RunSettings, _age, _countPerIteration, _runTime, _stressReduce, _happinessReward, _healthReward,
           _runDistanceSettings, _text)
    int _age = 8;
    int _countPerIteration = 4;
    std::vector<int> _runTime; ///< minutes
    Range _stressReduce{2, 5}, _happinessReward{2, 5}, _healthReward{2, 5};
    std::vector<RunDistanceSettings> _runDistanceSettings;
    LocalizedText _text{"activities/Run"};

    // Gives a pointer into the settings' own list, or null when the pace has no entry, so callers
    // test it before use. With two entries for one pace the first wins.
    const RunDistanceSettings* SpeedOf(RunType pace) const {
        auto found = std::ranges::find(_runDistanceSettings, pace, &RunDistanceSettings::RunType);
        return found == _runDistanceSettings.end() ? nullptr : &*found;
    }
    void Check(ContentFaults& faults) const {
        faults.Require(!_runTime.empty(), "_runTime", "there is none to choose");
        for (RunType pace : reflect::ValuesOf<RunType>())
            faults.Require(SpeedOf(pace), "_runDistanceSettings", reflect::NameOf(pace) + " has no entry");
    }
};
REGISTER_SETTINGS(RunSettings);
REGISTER_CONTENT_CHECK(RunSettings);

namespace {

class RunActivitySystem : public Activity {
public:
    RunActivitySystem() : Activity(Type::Run) {}

private:
    static const RunSettings& S() { return ActivitiesSettings::Get<RunSettings>(); }
    static std::string PaceName(Visit& visit, RunType pace) { return visit.Text("runtype/" + reflect::NameOf(pace)); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._age, .Words = S()._text, .Title = "title", .Description = "description"};
    }

    Steps Flow(Visit&) override {
        return {Limit(S()._countPerIteration), Ask(&RunActivitySystem::Plan), Story("Run", ActionReferenceType::Run),
                Result(&RunActivitySystem::Finish)};
    }

    DefaultPopup Plan(Visit& visit) {
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.ChoiceButton("btn")},
                .DropdownSettings = {DropdownOf(visit.Text("pace"), reflect::ValuesOf<RunType>(),
                                                [&](RunType pace) { return PaceName(visit, pace); }),
                                     DropdownOf(visit.Text("time"), S()._runTime,
                                                [&](int minutes) { return visit.Text("minutes", {minutes}); })}};
    }

    ResultPopup Finish(Visit& visit) {
        // The answers are told apart by type alone, RunType for the pace and int for the minutes,
        // so a further dropdown in Plan needs a type of its own.
        auto pace = visit.Chosen<RunType>();
        auto minutes = visit.Chosen<int>();
        // Taken before Track records this visit, so the visit can't lower its own share. The same
        // share scales all three rewards.
        float share = Visits::Fading(visit.Id(), S()._countPerIteration);
        visit.My(ParameterType::Stress).Dec(share * Rewards::Real(S()._stressReduce));
        visit.My(ParameterType::Happiness).Inc(share * Rewards::Real(S()._happinessReward));
        visit.My(ParameterType::Health).Inc(share * Rewards::Real(S()._healthReward));
        visit.Diary("agelog", {PaceName(visit, pace), visit.Text("minutes", {minutes})});
        float enjoyment = Roll();
        Visits::Track(visit.Id());
        const RunDistanceSettings* speed = S().SpeedOf(pace);
        // Kilometres an hour times minutes over 60: a speed of 9 for 40 minutes gives 9 * 40 / 60
        // = 6 km. A pace without an entry yields 0 instead of a null dereference.
        float distance = speed ? Rewards::Real({speed->Min, speed->Max}) * static_cast<float>(minutes) / 60 : 0;
        std::string result = visit.Text("result");
        return {.ContentText = result + "\n\n" + visit.Text("distance", {distance}),
                .InfoBarSettings = {visit.EnjoymentBar(enjoyment)}};
    }
};
REGISTER_SYSTEM(RunActivitySystem);

} // namespace
