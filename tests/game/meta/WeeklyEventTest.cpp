/*
 * Checks the weekly events from the calendar that picks them to the records that are saved. The
 * first test needs no game and works out start dates from a launch date and an offset. The others
 * use Weeks, which moves the clock to the wanted event, sends game events to it and reads the
 * goals back as a short string. Which event is current follows from the clock alone, so a helper
 * called after the clock has moved may speak of another event.
 */
#include "engine/Analytics.h"
#include "engine/Text.h"
#include "engine/platform/Preferences.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventPopup.h"
#include "game/meta/weekly_events/WeeklyEventSaveData.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SavedTime.h"
#include "support/Installation.h"

using namespace Components;
using namespace std::chrono_literals;

namespace {

TEST(WeeklyTimetable, CountsFromTheFirstLaunch) {
    struct Row {
        const char* Launch;
        int Hour, Minutes;
        const char* First;
    };
    // The offset counts from Monday midnight: 0 hours and 90 minutes give 01:30, and 25 hours give
    // Tuesday 01:00. A launch exactly at the start still gets that week, while one minute later
    // means the next Monday. An offset of -168 hours is a whole week back, so a launch on Sunday
    // the 12th has its first start on Monday the 6th, before the launch.
    for (const Row& row : std::vector<Row>{{"01/06/2025 10:00:00", 10, 0, "01/06/2025 10:00:00"}, // a Monday
                                           {"01/06/2025 10:01:00", 10, 0, "01/13/2025 10:00:00"},
                                           {"01/05/2025 23:00:00", 0, 90, "01/06/2025 01:30:00"},
                                           {"01/07/2025 08:00:00", 25, 0, "01/14/2025 01:00:00"},
                                           {"01/06/2025 09:00:00", -168, 0, "01/06/2025 00:00:00"},
                                           {"01/12/2025 09:00:00", -168, 0, "01/06/2025 00:00:00"}}) {
        // Each row gets its own runtime, made before the row's singletons are fetched, so that
        // preferences and clock don't carry over from the row before.
        engine::Runtime fresh;
        engine::Single<engine::Preferences>().Set("is_first_launch_date", std::string(row.Launch));
        auto& timetable = WeeklyEventSettingsList::Get();
        timetable._startHour = row.Hour;
        timetable._startMinutes = row.Minutes;
        // The launch date, hour and minutes are all in place before SetDates, so the dates can
        // follow from them.
        timetable.SetDates({});
        const auto first = timetable.FirstEventStartDate();
        EXPECT_EQ(SavedTime{first}.ToText(), row.First);

        auto& clock = engine::Single<engine::Clock>();
        // The start itself is exclusive: at exactly this instant no event runs yet.
        clock.SetUtcNow(first);
        EXPECT_FALSE(timetable.Current());
        // This is 26 hours, 3 minutes and 4 seconds before the end of the 260th week, and 26 hours
        // read as 1D 2H. The time to the next event is the same span, so one week ends where the
        // next begins.
        clock.SetUtcNow(first + std::chrono::weeks(260) - 26h - 3min - 4s);
        ASSERT_TRUE(timetable.Current());
        EXPECT_EQ(timetable.Current()->_eventType, WeeklyEventType::Careerist);
        EXPECT_EQ(timetable.Current()->TimeToEndText(), "1D 2H 3M 4S");
        std::chrono::milliseconds toNext{};
        EXPECT_TRUE(timetable.TryGetTimeToNextEvent(toNext));
        EXPECT_EQ(toNext, 26h + 3min + 4s);
    }
}

struct Weeks : Installation {
    // Reasons of the EventFail reports in the order they came, filled by the hook that BeginIn
    // installs.
    std::vector<std::string> Losses;

    /// A newborn in the week of this event.
    void BeginIn(WeeklyEventType type) {
        // Goes forward in steps of seven days until the wanted kind is current, so the weekday
        // stays the same. Current() is dereferenced unchecked, so there must be an event on each
        // of these days. The analytics hook is set last, and losses during the search are not
        // collected.
        Start();
        NewLife();
        for (int day = 0; WeeklyEventSettingsList::Get().Current()->_eventType != type;) SetDay(day += 7);
        Game->Settle();
        engine::Single<engine::Analytics>().OnEvent = [this](const std::string& event, const auto& parameters) {
            if (event != "EventFail") return;
            for (const auto& [key, value] : parameters)
                if (key.starts_with("WeeklyEventFailReason")) Losses.push_back(value.Text());
        };
    }
    // Looked up anew on each call and returned by reference, so a test can change the stored
    // record through it.
    static WeeklyEventClass& Record() {
        return *WeeklyEventSettings::FindEventClass(WeeklyEventSettingsList::Get().Current()->_eventType);
    }
    static WeeklyEventChecklist Goals() {
        return WeeklyEventSettingsList::Get().Current()->GetChecklist(Record(), MyEntity());
    }
    // One character for each goal, picked by the numeric value of its result: a dot for open, v
    // for complete, an exclamation mark for failed. "...!." therefore says that the fourth of five
    // goals is lost. Changing the order of ResultState changes this string.
    static std::string Ticks() {
        std::string ticks;
        for (const auto& goal : Goals()) ticks += ".v!"[static_cast<int>(goal.Result)];
        return ticks;
    }
    template<class Event> void Happens(Event event) {
        PostWeeklyStep(*Model().World(), event);
        Game->Settle();
    }
};

TEST_F(Weeks, StepsCountFromTheStartAndOutlastTheProgramButNotTheLife) {
    BeginIn(WeeklyEventType::Worker);
    // Sent before the event is taken on, so it must not tick anything. The same event sent
    // afterwards ticks the first goal.
    Happens(UniversityEndedEvent{});
    ASSERT_TRUE(TakeEventOn());
    EXPECT_EQ(Ticks(), "....");
    Happens(UniversityEndedEvent{});
    Happens(PositionRaisedEvent{});
    // One raise comes before this restart and one after it, and the goals from before must still
    // stand. The new life further down clears them.
    Start();
    Happens(PositionRaisedEvent{});
    EXPECT_EQ(Ticks(), "v.v.");
    NewLife();
    EXPECT_EQ(Ticks(), "....");
    EXPECT_EQ(Record().NumberOfAttempts, 2);
    EXPECT_FALSE(Vitora::Application::EventStarted());
}

TEST_F(Weeks, AWeekEndsUnderItsOpenPopup) {
    BeginIn(WeeklyEventType::Worker);
    auto& clock = engine::Single<engine::Clock>();
    const auto end = WeeklyEventSettingsList::Get().Current()->EndDate();
    // 84 hours are half of the week's 168, and here the text has to open with 5,000.
    clock.SetUtcNow(end - 84h);
    Press("event");
    EXPECT_TRUE(Shown("finished").starts_with("5,000 ")) << Shown("finished");
    // The popup is still open one second before the end. Passing 4 carries the game over the end,
    // and the popup must go by itself, leave no successor in the queue and report the loss.
    clock.SetUtcNow(end - 1s);
    Game->Pass(4);
    EXPECT_FALSE(Popup());
    EXPECT_TRUE(PopupQueueManager::Instance().QueueIsEmpty());
    EXPECT_EQ(Losses, std::vector<std::string>{"Time loss"});
    // The clock is now in the following week, so the same button opens the next event.
    Press("event");
    EXPECT_EQ(Shown("header"), "Clean living");
    Press(CommonText("weekly_event_safe_button"));
    EXPECT_EQ(Shown("header"), "Still locked");
}

TEST_F(Weeks, TheLegendIsNothingForAChildAndCanBeLostBeforeItBegins) {
    BeginIn(WeeklyEventType::Velmoro);
    TakeEventOn();
    // A child's deed is not counted: after the same event is sent again by a grown-up the text
    // says 1/5, not 2/5.
    Happens(UnprotectedSexEvent{});
    EXPECT_EQ(Goals()[0].ChecklistText, "Something for when I am grown up");
    Me()->BirthDate -= WorldDate::FromYears(18);
    Happens(UnprotectedSexEvent{});
    EXPECT_TRUE(Goals()[0].ChecklistText.ends_with(" (1/5)"));

    NewLife();
    // Twenty-nine and the year lived below make thirty, with Smarts far too low. The event was not
    // taken on again after NewLife(), yet the goal is lost and reported.
    Me()->BirthDate -= WorldDate::FromYears(29);
    Me()->Parameters->Get(ParameterType::Smarts)->Set(10);
    Live(1);
    EXPECT_TRUE(Record().Failed);
    EXPECT_EQ(Losses, (std::vector<std::string>{"Start new life", Goals()[3].ChecklistText}));
    // Good values that come after the check don't bring the goal back. Only the next life clears
    // the failure.
    for (auto type : {ParameterType::Smarts, ParameterType::Looks}) Me()->Parameters->Get(type)->Set(100);
    EXPECT_EQ(Ticks(), "...!.");
    NewLife();
    EXPECT_FALSE(Record().Failed);
}

TEST_F(Weeks, EndingOnesOwnLifeEarnsNothing) {
    BeginIn(WeeklyEventType::Fugitive);
    // Three of the four goals are filled in by hand, which leaves the death to decide the second.
    // After a suicide it stays open.
    Record().CompletedSteps = {0, 2, 3};
    TakeEventOn();
    Death::Kill(MyEntity(), DeathType::Suicide);
    Game->Settle();
    EXPECT_EQ(Ticks(), "v.vv");
}

TEST_F(Weeks, AStoredEventOfUnknownKindIsSkippedAndAMissingOneAdded) {
    Start();
    engine::Single<ui::Stage>().Quit();
    WeeklyEventSettings::FindEventClass(WeeklyEventType::Worker)->RewardReceived = true;
    auto& saves = engine::Single<SaveDataManager>();
    auto& stored = saves.GetSaveData<Save::WeeklyEventSaveData>();
    const std::string whole = stored.ToText();
    // Reading the text and writing it again must give the same text, otherwise the replacement
    // further down would not be the only change.
    stored.FromText(whole);
    EXPECT_EQ(stored.ToText(), whole);
    int reports = 0;
    engine::Single<engine::Analytics>().OnEvent = [&](const std::string& event, const auto&) {
        reports += event == "HandleError";
    };
    stored.FromText(text::Replace(whole, "WeeklyEventMantis", "WeeklyEventDragon"));
    // The hook refers to the local variable reports, so it is taken off before it can outlive it,
    // and later errors are not counted.
    engine::Single<engine::Analytics>().OnEvent = {};
    // The unknown kind costs one report and one entry, and the seven other events are still read.
    EXPECT_EQ(reports, 1);
    EXPECT_EQ(stored.Events.at(0).WeeklyEventComponent.WeeklyEvents.size(), 7u);
    saves.SaveCommonData();

    // The disk is kept in a variable before the game is destroyed, so that the second game starts
    // from the same saved data. There Mantis has a record again, and the reward noted for Worker
    // has survived.
    const auto disk = Game->Disk();
    Game.reset();
    Game = std::make_unique<HeadlessGame>(1, disk);
    EXPECT_TRUE(WeeklyEventSettings::FindEventClass(WeeklyEventType::Mantis));
    EXPECT_TRUE(WeeklyEventSettingsList::Get().First(WeeklyEventType::Worker)->ItemGetted());
}

} // namespace
