/*
 * Runs the weekly events during play: it follows the timetable, counts steps towards the open
 * event, judges its goals and shows the popups. Each frame goes through the same order: settle the
 * current record, judge it, handle a new life, then apply the steps. A step therefore marks the
 * record as changed in one frame and is judged in the next. Init has to come first, as it sets the
 * dates and provides a record for each kind. The popups and the evaluation share the current
 * record, so what a button does shows up in the following frames.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/beauty/MirrorSettings.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/text/StringUtils.h"
#include "game/health/DeathSystem.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/meta/weekly_events/WeeklyEventPopup.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/person/PersonComponents.h"
#include "game/ui/facade/Application.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

namespace {

/// Keeps this week's event current, feeds it with what happens in the life, and hands out its prize.
class WeeklyEventSystem : public NavigationEntry, public EventListener {
    using Application = Vitora::Application;
    // Roughly a hundred years. As an offset to the first start it keeps all windows out of reach
    // while weekly events are switched off.
    static constexpr std::chrono::days Never{36500};

    ecs::Filter<ecs::Inc<NewWorldCreated>> _newWorlds{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<WeeklyEventComponent>> _events{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<WeeklyEventStep>> _steps{this};

    /// It stays after its window has closed, until another one opens.
    std::shared_ptr<WeeklyEventClass> _currentEventClass;

    static WeeklyEventSettingsList& Timetable() { return WeeklyEventSettingsList::Get(); }
    // Needs an entity that carries the component. AddMissingRecords posts one if there is none,
    // and Run returns early without it.
    auto& Records() const { return _events.First().At<WeeklyEventComponent>().WeeklyEvents; }

public:
    WeeklyEventSystem() : NavigationEntry(NavigationBlockType::Menu, NavigationElementType::WeeklyEventMenuButton) {}

    void Init() override {
        if (!Application::IsWeeklyEventsEnabled()) {
            Timetable().SetDates(Never);
            // With the records gone, Run stops at its first line, and because of the return
            // nothing is subscribed either.
            for (ecs::Entity entity : _events) entity.Destroy();
            return;
        }
        Timetable().SetDates({});
        // Records that came with a save are kept, and just the kinds it lacks get a fresh one.
        AddMissingRecords();
        engine::Single<WonAccessories>().Has = &IsWon;
        EventSystem::Subscribe<Messages::WeeklyEvents_EventButtonClick>(this, &WeeklyEventSystem::ShowWeeklyEventPopup);
        EventSystem::Subscribe<BankAccount_ValueChanged>(this, &WeeklyEventSystem::ChangeMoneyValue);
        NavigationEntry::Init();
    }

    void Run() override {
        if (_events.Empty()) return;
        if (const auto event = SetCurrentEvent())
            for (ecs::Entity character : _characters)
                if (_currentEventClass->Changed || (!_years.Empty() && !_currentEventClass->Failed))
                    Evaluate(*event, character);
        // This comes before the steps on purpose of order: it clears the current record's started
        // flag, so steps of the same frame no longer count towards it.
        if (!_newWorlds.Empty()) BeginNewLife();
        CheckWeeklyEventStep();
        NavigationEntry::Run();
    }

    bool IsEnable(NavigationElementType) override { return Timetable().Current() != nullptr; }
    bool CanDisplay(NavigationElementType type) override { return IsEnable(type); }
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }

    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Menu, type, this);
        if (const auto event = Timetable().Current()) {
            data.Title = event->Title();
            data.Description = event->Content();
            data.Icon = event->_assetIcon;
        }
        data.CanTransition = false;
        return data;
    }

private:
    void OnTap() override { ShowWeeklyEventPopup(); }

    void AddMissingRecords() {
        if (_events.Empty()) Home().Post(WeeklyEventComponent{});
        for (WeeklyEventType type : reflect::ValuesOf<WeeklyEventType>())
            if (type != WeeklyEventType::None && !RecordOf(type))
                Records().push_back(WeeklyEventSettings::GetEventClass(type));
    }

    std::shared_ptr<WeeklyEventClass> RecordOf(WeeklyEventType type) const {
        auto found = std::ranges::find(Records(), type, &WeeklyEventClass::WeeklyEventType);
        return found == Records().end() ? nullptr : *found;
    }

    static bool IsWon(AppearancePartType part, int index) {
        // Part and index together identify a prize. It goes by the list rather than the open week,
        // so prizes of past events are still recognised.
        return std::ranges::any_of(Timetable()._weeklyEventSettingsList, [&](const auto& event) {
            return event->_appearancePartType == part && event->_itemIndex == index && event->ItemGetted();
        });
    }

    // ---- the course of an event

    /// Gives the event whose window is open, or none.
    std::shared_ptr<WeeklyEventSettings> SetCurrentEvent() {
        auto event = Timetable().Current();
        // With no window open the old record is left in place, and while the same kind goes on
        // there is nothing to switch. Everything below thus runs once for each change of kind.
        // After loading there is no earlier record, so no loss is reported then.
        if (!event || (_currentEventClass && _currentEventClass->WeeklyEventType == event->_eventType)) return event;
        if (_currentEventClass && !_currentEventClass->Failed) ReportLoss(*_currentEventClass, "Time loss");
        _currentEventClass = RecordOf(event->_eventType);
        if (!_currentEventClass) return nullptr;
        // Leaves at most the current record started. Reset itself does not touch RewardReceived,
        // so prizes already won stay won.
        for (const auto& record : Records())
            if (record != _currentEventClass) record->Reset();
        // The application holds a copy of this flag. Each place here that changes the current
        // record's flag sets both, and a new one must do the same.
        Application::EventStarted() = _currentEventClass->EventStarted;
        EventSystem::Send(Messages::WeeklyEvents_CurrentChanged(event));
        return event;
    }

    void Evaluate(const WeeklyEventSettings& event, ecs::Entity character) {
        WeeklyEventClass& record = *_currentEventClass;
        // Cleared before the goals are read, because they are given the record to write to. A
        // change they mark is then kept for the next frame instead of being wiped.
        record.Changed = false;
        const WeeklyEventChecklist goals = event.GetChecklist(record, character);
        auto count = [&goals](ResultState state) {
            return std::ranges::count(goals, state, &WeeklyEventChecklistElement::Result);
        };
        // Both outcomes stick once they are set. Failure is looked at first, so a record that has
        // failed never goes on to the prize. A completed one cannot fail later, because the
        // checklist then gives all its goals as complete.
        record.Failed |= count(ResultState::Failed) > 0;
        if (record.Failed) return ReportFailedGoals(record, goals);

        // Each goal has to be complete: two out of three with the third still open is not enough.
        record.EventCompleted |= count(ResultState::Complete) == std::ssize(goals);
        // The second test makes the prize and its report happen once, although a completed record
        // is judged again at later changes.
        if (!record.EventCompleted || record.RewardReceived) return;
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::EventComplete, About(record));
        // EventCompleted has to be set by now, since the popup chooses its wording by it.
        ShowRewardPopup();
        record.RewardReceived = true;
    }

    void BeginNewLife() {
        for (const auto& record : Records()) {
            const WeeklyEventSettings* event = Timetable().First(record->WeeklyEventType);
            // Events that are not bound to one life keep their counters across lives, as do kinds
            // that the timetable does not list.
            if (!event || !event->_oneLifeEvent) continue;
            if (record->EventStarted && !record->Failed) {
                ReportLoss(*record, "Start new life");
                // Raised after the report, so that the loss is booked under the attempt that has
                // just ended: attempt 1 is reported, and the record goes on with 2.
                ++record->NumberOfAttempts;
            }
            record->Reset();
        }
        // This applies to the current event whether or not it is bound to one life. Its steps
        // count again after the player has pressed start once more.
        if (_currentEventClass) _currentEventClass->EventStarted = Application::EventStarted() = false;
    }

    void CheckWeeklyEventStep() {
        // Steps before the start are passed over and not made up for later.
        if (!_currentEventClass || !_currentEventClass->EventStarted) return;
        for (ecs::Entity step : _steps)
            if (MayCount(step)) _currentEventClass->Apply(step);
    }

    bool MayCount(ecs::Entity step) const {
        const bool forAdults = step.Has<UnprotectedSexEvent>() || step.Has<SexPartnerEvent>() ||
                               step.Has<WeddingEvent>() || step.Has<AlcoholPartyAttendedEvent>();
        const ecs::Entity me = _characters.First();
        // Steps of these four kinds need an adult character, and without any character they do not
        // count. All others pass regardless of age.
        return !forAdults || (me && Adults(*me.At<CharacterComponent>().Character));
    }

    /// Only what comes in before the first job is luck.
    void ChangeMoneyValue(BankAccount_ValueChanged change) {
        auto isJob = [](const auto& occupation) {
            return dynamic_cast<SimpleWorkService*>(occupation.get()) != nullptr;
        };
        for (ecs::Entity entity : _characters) {
            const Wallet* wallet = entity.TryGet<Wallet>();
            // The message tells which account has changed, not whose it is, so the owner is found
            // by comparing wallets. Changes to other accounts are ignored.
            if (!wallet || wallet->Money != change.BankAccount) continue;
            const Character& me = *entity.At<CharacterComponent>().Character;
            // The present occupation and the past ones both matter: somebody who has left a job
            // has still worked. A character without an occupation passes the cast as having no
            // job.
            bool hasWorked = isJob(me.CurrentOccupation);
            for (const auto& [occupation, period] : me.OccupationHistory) hasWorked |= isJob(occupation);
            if (!hasWorked) PostWeeklyStep(Home(), GetMoneyEvent{change.Value});
        }
    }

    // ---- popups

    void ShowWeeklyEventPopup() {
        // Also makes sure that the current record belongs to the open event, as the lines below
        // read it without a further test.
        const auto event = SetCurrentEvent(); // a notification may ask before the first run
        if (!event) return;
        for (ecs::Entity character : _characters) {
            WeeklyEventPopup popup;
            popup.EventSettings = event;
            popup.EventStarted = _currentEventClass->EventStarted;
            // Built by the same call that the evaluation uses, so the poster shows the goals just
            // as they are judged, at the state of this moment.
            popup.WeeklyEventChecklistElements = event->GetChecklist(*_currentEventClass, character);
            popup.Wearer = WearingPrize(*character.At<CharacterComponent>().Character, *event);
            // The poster is hidden first, and then the result popup tells of success or failure by
            // the state of the record at the time of the tap, not when the poster was built.
            popup.SafeButtonAction = [this] {
                Home().Post(HideCurrentPopup{});
                ShowRewardPopup();
            };
            popup.BottomButtonText = CommonText("weekly_event_start_button");
            popup.BottomButtonAction = [this, shown = _currentEventClass] {
                Home().Post(HideCurrentPopup{});
                if (shown == _currentEventClass) EventStart(); // else its week has ended under the popup
            };
            Home().Post(ShowPopup(std::move(popup)));
        }
    }

    void EventStart() {
        _currentEventClass->EventStarted = Application::EventStarted() = true;
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::EventStart, About(*_currentEventClass));
    }

    void ShowRewardPopup() {
        const auto event = Timetable().Current();
        // Nothing is shown once the window has closed. The lines below also need a current record,
        // which the callers have from SetCurrentEvent.
        if (!event) return;
        // The word completes the text keys below, as in "weekly_event_title_successful".
        const std::string outcome = _currentEventClass->EventCompleted ? "successful" : "unsuccessful";
        ResultPopup popup;
        popup.HeaderText = CommonText("weekly_event_title_" + outcome);
        popup.ContentText = CommonText("weekly_event_content_" + outcome);
        popup.Icon = event->_assetIcon;
        popup.Accent = "gold";
        popup.AddButton({.Title = CommonText("Ok"), .Action = [this] { Home().Post(HideCurrentPopup{}); }});

        // A death sweeps all other queues away, and one event is won by it.
        auto& queues = PopupQueueManager::Instance();
        const std::string& lastQueue = SettingsProvider::Get<CommonSettings>().DeathPopupQueueId();
        // The death queue is used if the character is dying and that queue is already open;
        // otherwise the popup goes the usual way.
        if (_characters.First().Has<DeathProcess>() && queues.IsOpen(lastQueue))
            queues.AddNext(lastQueue, ShowPopup(std::move(popup)));
        else
            Home().Post(ShowPopup(std::move(popup)));
    }

    // ---- analytics

    static AnalyticsManager::Parameters About(const WeeklyEventClass& record) {
        return {{reflect::NameOf(WeeklyEventsData::WeeklyEventType), reflect::NameOf(record.WeeklyEventType)},
                {reflect::NameOf(WeeklyEventsData::WeeklyEventAttempt), record.NumberOfAttempts}};
    }

    static void ReportLoss(const WeeklyEventClass& record, const std::string& reason) {
        AnalyticsManager::Instance().SendCustomEvent(
            GameEvents::EventFail, {{reflect::NameOf(WeeklyEventsData::WeeklyEventFailReason), reason},
                                    {reflect::NameOf(WeeklyEventsData::WeeklyEventAttempt), record.NumberOfAttempts}});
    }

    static void ReportFailedGoals(const WeeklyEventClass& record, const WeeklyEventChecklist& goals) {
        AnalyticsManager::Parameters parameters = About(record);
        int number = 0;
        for (const auto& goal : goals)
            if (goal.Result == ResultState::Failed)
                parameters[StringUtils::Format("{0}-{1}", {reflect::NameOf(WeeklyEventsData::WeeklyEventFailReason),
                                                           number++})] = goal.ChecklistText;
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::EventFail, std::move(parameters));
    }
};
REGISTER_SYSTEM(WeeklyEventSystem);

} // namespace
