#pragma once

#include "engine/ecs/World.h"
#include "engine/time/Clock.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/MetaComponents.h"
#include "game/model/looks/PartTypes.h"

class Character;
class ContentFaults;

ENUM(WeeklyEventType, None, Velmoro, Careerist, Fruitful, Fugitive, Mantis, Leprechaun, NewLife, Worker)
ENUM(ResultState, None, Complete, Failed)

/// One goal as the player reads it.
struct WeeklyEventChecklistElement {
    ResultState Result = ResultState::None;
    std::string ChecklistText;
};
using WeeklyEventChecklist = std::vector<WeeklyEventChecklistElement>;

/// The saved progress of one kind of event. Its class is called "WeeklyEvent" and the name of the kind.
struct WeeklyEventClass {
    FIELDS(WeeklyEventClass, WeeklyEventType, NumberOfAttempts, EventStarted, Changed, EventCompleted, RewardReceived,
           Failed, CompletedSteps)
    virtual ~WeeklyEventClass() = default;

    ::WeeklyEventType WeeklyEventType = ::WeeklyEventType::None;
    std::int32_t NumberOfAttempts = 1;
    bool EventStarted = false;
    bool Changed = false; ///< the goals are judged again in the next frame
    bool EventCompleted = false, RewardReceived = false, Failed = false;
    std::vector<std::int32_t> CompletedSteps; ///< places of the goals that a tester has ticked

    /// Counts what a step tells, if it is of interest to this kind.
    virtual void Apply(ecs::Entity step) = 0;
    void Reset() {
        EventStarted = false;
        ClearCounters();
    }

protected:
    virtual void ClearCounters() = 0;
    /// The event that the step carries, or none. Asking for one that is there is progress.
    template<class Event> const Event* Take(ecs::Entity step) {
        const Event* event = step.TryGet<Event>();
        Changed |= event != nullptr;
        return event;
    }
};

/// One entry of the timetable.
struct WeeklyEventSettings {
    FIELDS(WeeklyEventSettings, _oneLifeEvent, _appearancePartType, _itemIndex, _localizedText, _assetIcon, _eventType)
    virtual ~WeeklyEventSettings() = default;
    using Moment = engine::Clock::Moment;

    bool _oneLifeEvent = false; ///< a new life begins it anew
    /// The prize.
    AppearancePartType _appearancePartType = AppearancePartType::EventHats;
    std::int32_t _itemIndex = 0;
    LocalizedText _localizedText;
    std::string _assetIcon;
    WeeklyEventType _eventType = WeeklyEventType::None;

    std::string Title() const { return LocalizationProvider::GetRandom(_localizedText, "title"); }
    std::string Content() const { return LocalizationProvider::GetRandom(_localizedText, "content"); }
    /// Whether the prize was won.
    bool ItemGetted() const;

    // Its window, in local time. Both ends lie outside.
    Moment StartDate() const { return _startDate; }
    Moment EndDate() const { return _endDate; }
    void SetDates(Moment startTime, Moment endTime) { _startDate = startTime, _endDate = endTime; }
    bool IsActive() const;
    std::chrono::milliseconds TimeToEnd() const;
    /// "1D 2H 3M 4S", as button and popup show it.
    std::string TimeToEndText() const;

    WeeklyEventChecklist GetChecklist(WeeklyEventClass& weeklyEventClass, ecs::Entity characterEntity) const;
    /// A fresh record. Throws for what is no kind.
    static std::shared_ptr<WeeklyEventClass> GetEventClass(WeeklyEventType type);
    /// The record of the running game; none where there are no weekly events.
    static std::shared_ptr<WeeklyEventClass> FindEventClass(WeeklyEventType type);
    virtual std::shared_ptr<WeeklyEventSettings> Clone() const = 0;

    struct Goal {
        const char* Key;
        bool Reached = false;
        bool ForAdults = false; ///< a child is not told what it is
        bool Failed = false;
        std::optional<std::pair<int, int>> Counter{}; ///< shown behind the text: so many of so many
    };

protected:
    virtual std::vector<Goal> GoalsOf(WeeklyEventClass& progress, ecs::Entity characterEntity) const = 0;

private:
    Moment _startDate, _endDate;
};

/// What each kind derives from. It says `Goals(Progress&, const Character&, ecs::Entity)`.
template<class Self, class Progress> struct WeeklyEventKind : WeeklyEventSettings {
    std::shared_ptr<WeeklyEventSettings> Clone() const final {
        return std::make_shared<Self>(static_cast<const Self&>(*this));
    }

private:
    std::vector<Goal> GoalsOf(WeeklyEventClass& progress, ecs::Entity characterEntity) const final {
        auto* own = dynamic_cast<Progress*>(&progress);
        return own ? static_cast<const Self&>(*this).Goals(*own, characterEntity) : std::vector<Goal>();
    }
};

/// The timetable. It counts from the first start of this installation.
struct WeeklyEventSettingsList : Settings::Base {
    FIELDS(WeeklyEventSettingsList, _dayOfWeekStart, _startHour, _startMinutes, _eventHoursDuration, _rounds,
           _weeklyEventSettingsList)
    using Entries = std::vector<std::shared_ptr<WeeklyEventSettings>>;
    std::int32_t _dayOfWeekStart = 1;               ///< Sunday is 0
    std::int32_t _startHour = 0, _startMinutes = 0; ///< added to that day's midnight
    std::int32_t _eventHoursDuration = 168;
    std::int32_t _rounds = 1;         ///< how often the list is gone through
    Entries _weeklyEventSettingsList; ///< one a week

    static WeeklyEventSettingsList& Get() { return SettingsProvider::Get<WeeklyEventSettingsList>(); }

    /// All weeks of all rounds, once their dates are set.
    const Entries& EventSettingsList() const { return _weeks; }
    engine::Clock::Moment FirstEventStartDate();
    void SetDates(std::chrono::hours firstEventOffset);
    /// None between the windows.
    std::shared_ptr<WeeklyEventSettings> Current() const;
    bool TryGetTimeToNextEvent(std::chrono::milliseconds& time) const;

    /// None when the list has no event of this kind.
    const WeeklyEventSettings* First(WeeklyEventType type) const;
    template<class Kind> const Kind* First() const {
        for (const auto& event : _weeklyEventSettingsList)
            if (auto* found = dynamic_cast<const Kind*>(event.get())) return found;
        return nullptr;
    }
    void Check(ContentFaults& faults) const;

private:
    Entries _weeks;
    std::optional<engine::Clock::Moment> _firstEventStartDate;
};

namespace Messages {

struct WeeklyEvents_CurrentChanged : ClassMessage {
    explicit WeeklyEvents_CurrentChanged(std::shared_ptr<WeeklyEventSettings> event) : CurrentEvent(std::move(event)) {}
    std::shared_ptr<WeeklyEventSettings> CurrentEvent;
};
/// Asks for the popup of this week's event.
struct WeeklyEvents_EventButtonClick : ClassMessage {};

} // namespace Messages
