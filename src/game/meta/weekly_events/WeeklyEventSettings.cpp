/*
 * Lays out the weeks of the timetable, tells which one is open, and turns the goals of an event
 * into the checklist that is both shown and judged. SetDates has to run first: until then there
 * are no weeks, so no event is current and none is next. Progress is kept apart from the settings,
 * in records that are made and found by the kind of event. Windows are compared with the local
 * clock at the time of asking, so answers change without any call in between.
 */
#include "game/meta/weekly_events/WeeklyEventSettings.h"

#include "game/core/ContentCheck.h"
#include "game/core/text/StringUtils.h"
#include "game/model/looks/LookBook.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

REGISTER_SETTINGS(WeeklyEventSettingsList);
REGISTER_CONTENT_CHECK(WeeklyEventSettingsList);

namespace {

engine::Clock::Moment LocalNow() { return engine::Single<engine::Clock>().LocalNow(); }

bool PrizeIsDrawn(const WeeklyEventSettings& event) {
    // Each group of people in the current look book must have the part, the index within its slot
    // list, and something drawn there. The range is tested before the list is indexed, and the
    // signed size lets a negative index be compared properly.
    return std::ranges::all_of(appearance::LookBook::Current().Accessories().Entries, [&](const auto& people) {
        const auto* group = people.Find(reflect::NameOf(event._appearancePartType));
        return group && event._itemIndex >= 0 && event._itemIndex < std::ssize(group->SlotList) &&
               !group->SlotList[static_cast<std::size_t>(event._itemIndex)].Slots.empty();
    });
}

} // namespace

// ---------------------------------------------------------------- one event

bool WeeklyEventSettings::ItemGetted() const {
    auto progress = FindEventClass(_eventType);
    // Without a record, as when weekly events are switched off, the prize counts as not won.
    return progress && progress->RewardReceived;
}

bool WeeklyEventSettings::IsActive() const {
    const Moment now = LocalNow();
    // When windows last 168 hours, one ends at the moment the next begins, and at that very moment
    // neither is active.
    return _startDate < now && now < _endDate;
}

std::chrono::milliseconds WeeklyEventSettings::TimeToEnd() const { return _endDate - LocalNow(); }

std::string WeeklyEventSettings::TimeToEndText() const {
    using namespace std::chrono;
    // Once the window is over the difference turns negative, and the clamp keeps it at zero. With
    // 93784 seconds left, one whole day is split off and the remaining 7384 seconds give 2H 3M 4S.
    // The day part is left out when it is zero.
    const seconds left = std::max(floor<seconds>(TimeToEnd()), 0s);
    const days whole = floor<days>(left);
    const hh_mm_ss rest(left - whole);
    return StringUtils::Format("{0}{1}H {2}M {3}S",
                               {whole > days(0) ? StringUtils::Format("{0}D ", {whole.count()}) : "",
                                rest.hours().count(), rest.minutes().count(), rest.seconds().count()});
}

WeeklyEventChecklist WeeklyEventSettings::GetChecklist(WeeklyEventClass& weeklyEventClass,
                                                       ecs::Entity characterEntity) const {
    const bool isAdult = Adults(*characterEntity.At<Components::CharacterComponent>().Character);
    WeeklyEventChecklist checklist;
    for (const Goal& goal : GoalsOf(weeklyEventClass, characterEntity)) {
        std::string text = LocalizationProvider::GetRandom(_localizedText, goal.Key);
        if (goal.Counter)
            text = StringUtils::Format("{0} ({1}/{2})", {text, goal.Counter->first, goal.Counter->second});
        // This comes after the counter has been added, so that a child sees neither the text nor
        // the numbers.
        if (goal.ForAdults && !isAdult) text = CommonText("weekly_event_for_adults");
        // The size of the list so far is the place of the goal at hand, counted from 0: a 1 in
        // CompletedSteps ticks the second goal.
        const bool granted = weeklyEventClass.EventCompleted ||
                             std::ranges::count(weeklyEventClass.CompletedSteps, std::ssize(checklist)) > 0;
        // The order decides. A granted goal is complete even if it has failed, and a failed one
        // stays failed even if it was reached.
        checklist.push_back({granted        ? ResultState::Complete
                             : goal.Failed  ? ResultState::Failed
                             : goal.Reached ? ResultState::Complete
                                            : ResultState::None,
                             std::move(text)});
    }
    return checklist;
}

std::shared_ptr<WeeklyEventClass> WeeklyEventSettings::GetEventClass(WeeklyEventType type) {
    // The class is found by its name alone, for example "WeeklyEventMantis", so a new kind needs a
    // record class named after its enum value.
    const reflect::RecordType* kind = reflect::FindRecord("WeeklyEvent" + reflect::NameOf(type));
    if (!kind) throw std::out_of_range("no weekly event is of the kind " + reflect::NameOf(type));
    const std::shared_ptr<void> made = kind->Make();
    auto* progress =
        static_cast<WeeklyEventClass*>(kind->As(reflect::detail::Recorded<WeeklyEventClass>(), made.get()));
    progress->WeeklyEventType = type;
    // The result points at the base part but shares ownership with the object made above, which
    // therefore lives as long as the record is held.
    return {made, progress};
}

std::shared_ptr<WeeklyEventClass> WeeklyEventSettings::FindEventClass(WeeklyEventType type) {
    for (ecs::Entity entity : Vitora::Model::Instance().GetEventEntities())
        for (const auto& progress : entity.At<Components::WeeklyEventComponent>().WeeklyEvents)
            if (progress->WeeklyEventType == type) return progress;
    return nullptr;
}

// ---------------------------------------------------------------- the timetable

engine::Clock::Moment WeeklyEventSettingsList::FirstEventStartDate() {
    using namespace std::chrono;
    // Worked out once and then kept, so later changes to the day or hour do not move a start that
    // has already been asked for.
    if (_firstEventStartDate) return *_firstEventStartDate;
    const engine::Clock::Moment launch = Vitora::Application::FirstLaunchDate();
    const sys_days day = floor<days>(launch);
    const minutes timeOfDay = hours(_startHour) + minutes(_startMinutes);
    // The difference of two weekdays wraps round to 0 to 6 days. From a launch on Wednesday to a
    // start on Monday it is 5.
    days ahead = weekday(static_cast<unsigned>(_dayOfWeekStart)) - weekday(day);
    // A launch on the starting day itself still makes that day's start if it is not later than the
    // hour; after it, the first event waits a full week.
    if (ahead == days(0) && launch > day + timeOfDay) ahead = weeks(1);
    return _firstEventStartDate.emplace(day + ahead + timeOfDay);
}

void WeeklyEventSettingsList::SetDates(std::chrono::hours firstEventOffset) {
    _weeks.clear();
    engine::Clock::Moment start = FirstEventStartDate() + firstEventOffset;
    for (int round = 0; round < _rounds; ++round)
        for (const auto& event : _weeklyEventSettingsList) {
            // The first round uses the list's own entries, while later rounds need copies, because
            // dates are kept in the entry and would overwrite those of the earlier round. Three
            // events in two rounds make six weeks, the fourth being a copy of the first that
            // starts three weeks after it.
            _weeks.push_back(round == 0 ? event : event->Clone());
            _weeks.back()->SetDates(start, start + std::chrono::hours(_eventHoursDuration));
            // The start moves on by a week whatever the duration is. A shorter duration leaves a
            // gap with no current event; with a longer one the windows overlap, and Current gives
            // the earlier week.
            start += std::chrono::weeks(1);
        }
}

std::shared_ptr<WeeklyEventSettings> WeeklyEventSettingsList::Current() const {
    for (const auto& week : _weeks)
        if (week->IsActive()) return week;
    return nullptr;
}

bool WeeklyEventSettingsList::TryGetTimeToNextEvent(std::chrono::milliseconds& time) const {
    const engine::Clock::Moment now = LocalNow();
    std::optional<engine::Clock::Moment> next;
    for (const auto& week : _weeks)
        if (week->StartDate() > now && (!next || week->StartDate() < *next)) next = week->StartDate();
    // The caller's value is left untouched when no later week remains.
    if (next) time = *next - now;
    return next.has_value();
}

const WeeklyEventSettings* WeeklyEventSettingsList::First(WeeklyEventType type) const {
    for (const auto& event : _weeklyEventSettingsList)
        if (event->_eventType == type) return event.get();
    return nullptr;
}

void WeeklyEventSettingsList::Check(ContentFaults& faults) const {
    for (const auto& event : _weeklyEventSettingsList) {
        const std::string kind = reflect::NameOf(event->_eventType);
        const WeeklyEventSettings& settings = *event;
        // Goals are asked of the settings with a cast to their own progress class. If that fails
        // the list is empty, and the evaluation would take none complete out of none for a win.
        faults.Require(reflect::FindRecord(typeid(settings)) == reflect::FindRecord(kind + "EventSettings"), kind,
                       "its settings are those of another kind, so it would be won at once");
        faults.Require(PrizeIsDrawn(settings), kind, "its prize is not drawn for every age");
    }
}
