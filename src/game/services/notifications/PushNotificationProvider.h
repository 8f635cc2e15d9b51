#pragma once

#include "engine/Signal.h"
#include "engine/ui/Element.h"
#include "game/services/notifications/NotificationPlan.h"

/// Keeps notifications until their time. This one is for machines that cannot show any.
class IPushNotificationService {
public:
    virtual ~IPushNotificationService() = default;
    /// Its id; empty when nothing was planned.
    virtual std::string Schedule(const std::string& /*title*/, const std::string& /*body*/,
                                 NotificationPlan::Span /*timeOffset*/, const std::string& /*intentData*/) {
        return {};
    }
    /// Cancels all, whichever is named.
    virtual void RemoveScheduled(const std::string& /*notificationId*/) {}
    /// Shows what has fallen due, or drops it.
    virtual void Deliver(bool /*show*/) {}
};

/// Plans notifications when the player leaves, takes them back on return, and keeps what a click on one asks for. They
/// appear only while the game still runs.
class PushNotificationProvider : public ui::View {
public:
    /// The preference with the ids of the plan.
    static constexpr const char* SAVE_ID = "ScheduledLocalNotifications";

    bool HasPicture() const override { return false; }
    /// None before the loading scene has started it.
    static PushNotificationProvider* Instance();
    static void Initialize();

    /// The payload of the notification that was clicked, until somebody takes it; else empty.
    const std::string& GetLastNotificationIntentData() const { return _intentData; }
    std::string TakeIntentData() { return std::exchange(_intentData, {}); }

    /// One without a payload, beside the plan; it appears also while the player is here.
    std::string ScheduleNotification(const std::string& body, NotificationPlan::Span timeSpan);
    void RemoveScheduledNotification(const std::string& id) { _service->RemoveScheduled(id); }
    /// A list that cannot be read is an empty one.
    static std::vector<std::string> GetScheduledNotifications();

private:
    void OnUpdate() override { _service->Deliver(!_isPlaying || _showsToPlayer); }
    void OnFocus(bool hasFocus) override { TrySchedule(hasFocus); }
    void OnPause(bool isPaused) override { TrySchedule(!isPaused); }
    void OnOpened(const std::string& payload);
    void TrySchedule(bool isPlaying);
    void ClearNotifications();

    std::unique_ptr<IPushNotificationService> _service;
    engine::Subscription _clicks;
    /// Its own, so that a look at another window changes no life.
    engine::Random _chance;
    std::string _intentData;
    bool _isPlaying = true, _showsToPlayer = false;
};
