/*
 * Checks the scenes that come up while a bot plays a life, and offers two ways of playing that
 * bring more of them. Mini event ids are noted as known at the start, and an id is noted as
 * reached when a run of it first shows its popup. That popup is also the moment to check who takes
 * part, while the year and death hooks look for a run that is active with nothing to show. The
 * switch and the habit change only settings, likes and visits.
 */
#include "game/model/CommonSettings.h"
#include "game/stories/autoactivity/AutoActivityPopup.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/stories/interactivity/Instance.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewBase.h"
#include "support/bot/Watch.h"

namespace {

/// Which scenes are seen, and that none runs on without anything to show.
class SceneWatch : public bot::Watch {
    static constexpr const char* LastDay = "AA_SCH_00018";
    // Holds ids of runs, not of configurations: several popups of one run count once, while a
    // second run of the same scene counts again.
    std::set<std::string> _seenRuns;
    int _lastDays = 0;
    /// The run that was found without a popup when the last year had been answered.
    std::string _silentRun;

    static TriggeredInteractivity::Instance* Running() {
        ecs::Entity active = Vitora::Model::Instance().GetFirst<Interactivity::Entity::Active>();
        return active ? active.At<Interactivity::Entity::Interactivity>().Instance.get() : nullptr;
    }

    void OnStart() override {
        for (const std::string& id : TriggeredInteractivity::ConfigurationSet::MiniEventIds())
            Notes().Know("scene", id);
    }

    void OnPopup(const PopupViewBase& popup) override {
        TriggeredInteractivity::Instance* run = Running();
        // The insert comes last, so that a popup of another kind cannot mark a run as seen.
        if (!popup.Shows<AutoActivityPopup>() || !run || !_seenRuns.insert(run->UniqInstanceId()).second) return;
        const std::string& id = run->ConfigurationId();
        Notes().Reach("scene", id);
        if (Me().IsPrisoner()) Fail(id + " comes to a cell");
        _lastDays += id == LastDay;
        if (!id.starts_with("AA_ROM") && !id.starts_with("AA_FRI") && id != "AA_WRK_00002") return;
        auto people = run->TryGetAllNpcParticipants(); // none when somebody left while the popup waited
        if (people && !Adults(Me(), *people->at(0))) Fail(id + " has somebody under 18 in it");
    }

    void OnYear() override {
        // One silent year is let pass. Failing takes the same run without a popup at two year ends
        // in a row.
        bool isSilent = Running() && PopupQueueManager::Instance().QueueIsEmpty();
        std::string silent = isSilent ? Running()->UniqInstanceId() : "";
        if (isSilent && silent == _silentRun) Fail(Running()->ConfigurationId() + " runs without a popup");
        _silentRun = silent;
        if (Me().AgeInYears() == 19) Notes().Share("saw_the_end_of_school_once", _lastDays == 1);
    }

    void OnDeath() override {
        if (Running()) Fail(Running()->ConfigurationId() + " runs on after the end");
    }
};
REGISTER_WATCH(SceneWatch);

BOT_SWITCH("max-scenes", "no scene needs luck to come") {
    bot::AlsoPrepare(habit, [] { SettingsProvider::Get<CommonSettings>().MaxAutoActivityChance = true; });
}

/// What a teenager does at school. Earlier it would use up the two scenes there unseen.
constexpr bot::Entry SchoolEfforts[] = {bot::Entry::OccupationWorkHarder, bot::Entry::OccupationSkip,
                                        bot::Entry::OccupationLibrary, bot::Entry::NursySchool};

HABIT("eventful", "does whatever sets off a scene") {
    using enum NavigationElementType;
    for (bot::Entry effort : SchoolEfforts) habit.Likes[effort] = 0;
    // Replaces the whole table, so visits set before are dropped.
    habit.Visits = {{SpendTimeInteraction, 2},
                    {TalkInteraction, 2},
                    {FlirtInteraction, 1},
                    {AskOutInteraction, 1},
                    {DateInteraction, 1},
                    {SexInteraction, 1},
                    {MakeKidsInteraction, 0.3f},
                    {HookUp, 0.3f},
                    {GenderReassignment, 0.05f},
                    {Shelter, 0.15f},
                    {Kennel, 0.15f},
                    {LearnCommands, 1},
                    {Hike, 1},
                    {DogExposition, 0.5f}};
    // Some take their time over finding work, and some stop trying when they are old.
    habit.EachYear = [lookForWork = habit.EachYear](bot::Player& player) {
        // The earlier EachYear is captured before it is overwritten. At 20 it runs in about 40% of
        // years, from 23 on in each; between 58 and 61 neither work visit is made.
        const int age = player.Me().AgeInYears();
        if (age > 22 || player.Sometimes(0.4)) lookForWork(player);
        if (age >= 14 && age < 58) player.Visit(OccupationWorkHarder);
        if (age >= 62) player.Visit(OccupationSkip);
    };
}

} // namespace
