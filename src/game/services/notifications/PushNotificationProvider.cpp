/*
 * Schedules notifications, shows them when due and keeps the payload of a clicked one. Changes of
 * focus and pause lead to TrySchedule, which hands entries to the service and saves their ids as
 * the mark that a plan stands; each update then calls Deliver. A click travels the other way,
 * through OnOpened into _intentData, where it stays until it is taken. The service has to be set
 * before any of these run.
 */
#include "game/services/notifications/PushNotificationProvider.h"

#include "engine/Json.h"
#include "engine/platform/Notifier.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/services/PlatformSettings.h"

namespace {

// Holds the plan in memory, ordered by the moment each entry falls due.
class PushNotificationServiceDesktop : public IPushNotificationService {
public:
    std::string Schedule(const std::string& title, const std::string& body, NotificationPlan::Span timeOffset,
                         const std::string& intentData) override {
        _planned.emplace(engine::Single<engine::Clock>().UtcNow() + timeOffset, Planned{title, body, intentData});
        // The id is not stored with the entry, so RemoveScheduled has nothing to look it up by and
        // clears the whole plan.
        return _ids.Guid();
    }

    void RemoveScheduled(const std::string&) override {
        _planned.clear();
        engine::Single<engine::Notifier>().CloseAll();
    }

    void Deliver(bool show) override {
        // Points to the first entry still to come; one due at this very moment counts as due. With
        // entries at 10:00, 12:00, 12:00 and 15:00, at 13:00 it stands at 15:00. The last due
        // moment is 12:00, so both of its entries are shown and the one of 10:00 is not.
        const auto later = _planned.upper_bound(engine::Single<engine::Clock>().UtcNow());
        if (later == _planned.begin()) return;
        // After a long sleep of the machine many are due. Only what came last still holds.
        for (auto last = _planned.lower_bound(std::prev(later)->first); show && last != later; ++last)
            engine::Single<engine::Notifier>().Show(last->second.Title, last->second.Body, last->second.Payload);
        // Runs also when show is false: what falls due then is dropped, not put off.
        _planned.erase(_planned.begin(), later);
    }

private:
    struct Planned {
        std::string Title, Body, Payload;
    };
    // A multimap, because several entries may share one moment.
    std::multimap<engine::Clock::Moment, Planned> _planned;
    engine::Random _ids;
};

void KeepNotificationIds(const std::string& list) {
    auto& kept = engine::Single<engine::Preferences>();
    // They end with the program, so they are not worth a write of their own.
    if (kept.GetText(PushNotificationProvider::SAVE_ID) != list)
        kept.SetInPassing(PushNotificationProvider::SAVE_ID, list);
}

} // namespace

PushNotificationProvider* PushNotificationProvider::Instance() {
    return engine::Single<ui::Stage>().Lasting().FindOf<PushNotificationProvider>();
}

void PushNotificationProvider::Initialize() {
    if (Instance()) return;
    auto& notifier = engine::Single<engine::Notifier>();
    auto& provider = engine::Single<ui::Stage>().Lasting().Add<PushNotificationProvider>();
    if (SettingsProvider::Get<PlatformSettings>().Notifications && notifier.IsAvailable())
        provider._service = std::make_unique<PushNotificationServiceDesktop>();
    else
        provider._service = std::make_unique<IPushNotificationService>();
    provider._clicks = notifier.Clicked.Subscribe([&provider](const std::string& data) { provider.OnOpened(data); });
    // Needs _service, so it follows the choice above. Ids left by a former run would otherwise
    // pass for a standing plan and keep TrySchedule(false) from making one.
    provider.ClearNotifications();
    // The click that started the program comes from here and not through the signal; it takes the
    // same path.
    if (notifier.LaunchedWith) provider.OnOpened(*notifier.LaunchedWith);
}

void PushNotificationProvider::OnOpened(const std::string& payload) {
    // A second click replaces a payload that nobody has taken yet.
    _intentData = payload;
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::OpenViaPush);
}

std::string PushNotificationProvider::ScheduleNotification(const std::string& body, NotificationPlan::Span timeSpan) {
    // Lets Deliver show what is due while the player is here, until the next TrySchedule resets
    // it. The id goes to the caller and is not added to the saved list.
    _showsToPlayer = true;
    return _service->Schedule(NotificationPlan::Title(_chance), body, timeSpan, {});
}

std::vector<std::string> PushNotificationProvider::GetScheduledNotifications() {
    const std::string list = engine::Single<engine::Preferences>().GetText(SAVE_ID);
    try {
        return list.empty() ? std::vector<std::string>() : json::Read<std::vector<std::string>>(list);
    } catch (const json::Error&) {
        return {};
    }
}

void PushNotificationProvider::ClearNotifications() {
    for (const std::string& id : GetScheduledNotifications()) _service->RemoveScheduled(id);
    KeepNotificationIds({});
}

void PushNotificationProvider::TrySchedule(bool isPlaying) {
    // Both flags are set before the early return because Deliver depends on them even when no new
    // plan is made.
    _isPlaying = isPlaying;
    _showsToPlayer = false;
    if (isPlaying) ClearNotifications();
    // Losing focus and being paused can both report one departure. Once ids are saved, the second
    // call stops here and does not schedule the entries twice.
    if (!GetScheduledNotifications().empty()) return;
    std::vector<std::string> ids;
    for (const auto& entry : NotificationPlan::Make(NotificationPlan::Facts::OfTheGame(), isPlaying, _chance)) {
        // Energy has no payload and gets an empty string, so a click on it leaves nothing for the
        // game to act on.
        const std::string payload = entry.Payload ? json::Write(PushNotificationData{*entry.Payload}) : "";
        std::string id = _service->Schedule(NotificationPlan::Title(_chance), entry.Body, entry.Offset, payload);
        // The service that cannot show anything returns empty ids. Leaving them out keeps the list
        // empty, so no plan is taken to exist.
        if (!id.empty()) ids.push_back(std::move(id));
    }
    KeepNotificationIds(json::Write(ids));
}
