/*
 * Records how far bots get in the things around a life: medals, tutorial steps, gifts and weekly
 * events. MetaWatch hears of presses, years, deaths and medals and passes what it sees to the
 * notes, each name once. The habit and the switch below prepare a newcomer's game; the habit also
 * takes gifts and events each year and goes on to further lives. Its calendar is kept in the
 * preferences by LetDaysPass, so days must be added there and not only on the clock.
 */
#include "game/meta/achievements/AchieveSettings.h"
#include "game/meta/bot/Days.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/meta/tutorial/TutorialCourse.h"
#include "game/meta/tutorial/TutorialSettings.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"
#include "support/bot/Watch.h"

using namespace Components;

namespace {

class MetaWatch : public bot::Watch, public EventListener {
    // Holds kind and name joined into one key, such as "medal" and the medal's name. It is not
    // cleared between lives.
    std::set<std::string> _seen;
    int _medals = 0;
    bool _isFirstLife = true;

    void Once(const std::string& kind, const std::string& name) {
        if (_seen.insert(kind + name).second) Notes().Reach(kind, name);
    }

    void OnStart() override {
        // All medals are made known at the start, so the notes also have the names of those that
        // are never gained.
        for (const auto& medal : SettingsProvider::Get<AchievesSettings>()._settingsList)
            Notes().Know("medal", medal->_achieveName);
        EventSystem::Subscribe<Messages::AchieveGetted>(this, &MetaWatch::OnMedal);
    }

    void OnMedal(const std::shared_ptr<Messages::AchieveGetted>& message) {
        // Asked before Once(), which puts the key into the set. The other way round, each first
        // medal would look like a second one.
        if (_seen.contains("medal" + message->Settings->_achieveName)) Fail("a medal was gained twice");
        Once("medal", message->Settings->_achieveName);
        ++_medals;
    }

    void AfterPress() override {
        const ecs::Entity shown = Vitora::Model::Instance().GetFirst<TutorialComponent>();
        // A step without a row gives null, just as no lit step does, and neither is judged.
        const TutorialRow* row = shown ? TutorialRow::Of(shown.At<TutorialComponent>().StepType) : nullptr;
        if (row && row->ForAdults && !Adults(Me())) Fail("the tutorial leads a child to a date");
    }

    /// Some goals hold only for a while.
    void OnYear() override {
        if (const auto event = WeeklyEventSettingsList::Get().Current(); event && Vitora::Application::EventStarted())
            NoteGoals(*event, *WeeklyEventSettings::FindEventClass(event->_eventType));
    }

    void OnDeath() override {
        // exchange returns the old value and clears the flag, so these figures are written at the
        // first death only. _medals is never reset and later counts more than one life, but it
        // isn't read again. Both 3 and 10 fall within the share.
        if (std::exchange(_isFirstLife, false)) {
            Notes().Figure("medals_of_a_first_life", _medals);
            Notes().Share("first_lives_with_3_to_10_medals", _medals >= 3 && _medals <= 10);
        }
        const auto& model = Vitora::Model::Instance();
        // Goes through all events and not only the current one, since a goal or prize may belong
        // to a week that is over. Events without a record are skipped.
        for (const auto& event : WeeklyEventSettingsList::Get()._weeklyEventSettingsList)
            if (const auto record = WeeklyEventSettings::FindEventClass(event->_eventType)) NoteGoals(*event, *record);
        // Leaves out the gifts below as well as the tutorial steps.
        if (SettingsProvider::Get<CommonSettings>().SkipTutorial) return;
        for (const TutorialRow& row : TutorialRow::All()) Notes().Know("tutorial_step", reflect::NameOf(row.Step));
        // Completed steps without a row are passed over, because only steps with a row were made
        // known above.
        for (TutorialStepType step :
             model.GetFirst<TutorialCompletedSteps>().At<TutorialCompletedSteps>().TutorialCompletedStepsList)
            if (TutorialRow::Of(step)) Once("tutorial_step", reflect::NameOf(step));
        for (const auto& day : DailyRewards::Days())
            if (day.State == DailyRewardState::IsCollected) Once("gift", reflect::NameOf(day.Id));
    }

    // Called each year and again at death, so a goal that held only for a time is still caught.
    // Once() keeps the repeats out of the notes.
    void NoteGoals(const WeeklyEventSettings& event, WeeklyEventClass& record) {
        const std::string kind = reflect::NameOf(event._eventType);
        Notes().Know("prize", kind);
        if (record.EventStarted) Once("event_started", kind);
        if (record.RewardReceived) Once("prize", kind);
        int place = 0;
        for (const auto& goal : event.GetChecklist(record, Vitora::Model::Instance().GetFirst<CharacterComponent>())) {
            // Goals are named by kind and place, such as "Worker/0". The place goes up for each
            // goal, complete or not, so a name means the same goal in each call.
            const std::string name = kind + "/" + std::to_string(place++);
            Notes().Know("goal", name);
            // A complete goal counts only if the event was taken on, since a goal can be fulfilled
            // without that.
            if (goal.Result == ResultState::Complete && record.EventStarted) Once("goal", name);
        }
    }
};
REGISTER_WATCH(MetaWatch);

} // namespace

BOT_SWITCH("newcomer", "begins with the tutorial") { bot::AlsoPrepare(habit, &HeadlessGame::AsNewcomer); }

HABIT("meta", "begins with the tutorial, collects gifts and takes events on, for three lives with a day between them") {
    // Runs at the preparation of a game. LetDaysPass(0) adds nothing but puts the clock at the
    // stored day.
    bot::AlsoPrepare(habit, [] {
        HeadlessGame::AsNewcomer();
        bot::LetDaysPass(0);
    });
    // The earlier yearly function is copied into work before it is replaced, so the new one wraps
    // it. It may be empty, which is why it is tested before the call. Offers are taken first, and
    // they may end the life, hence the second test.
    habit.EachYear = [work = habit.EachYear](bot::Player& player) {
        // Any of the events may be this player's first.
        if (player.Me().AgeInYears() == 0 && Vitora::Application::IsFirstSession())
            while (player.Sometimes(0.85)) bot::LetDaysPass(7);
        if (player.Me().AgeInYears() <= AdultAge) player.Wait(1.5); // a newcomer is not in a hurry
        bot::TakeWhatIsOffered(player);
        if (work && !player.IsOver()) work(player);
    };
    habit.AfterDeath = [](bot::Player& player) {
        // The permanent tracker counts characters across lives, so the third one on record ends
        // the run.
        if (Vitora::Model::Instance().GetPermanentTracker()->GetTracks<NewCharacterCreated>().size() >= 3) return false;
        // The new life begins before the day passes and the game restarts, so the next start finds
        // the new character on the next day.
        player.NewLife();
        player.AnswerAll();
        bot::LetDaysPass(1);
        player.Restart();
        return true;
    };
}
