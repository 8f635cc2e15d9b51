#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"

/// The numbers stand in notifications, and after `./play --notification`.
ENUM(PushNotificationEventType, None, Lottery, Daily, StartWeeklyEvent, EndWeeklyEvent, Adventure12HoursRemaining,
     Adventure24HoursRemaining, Adventure48HoursRemaining, Adventure68HoursRemaining)

/// What a notification hands to the game when it is clicked.
struct PushNotificationData {
    FIELDS(PushNotificationData, PushNotificationType)
    PushNotificationEventType PushNotificationType = PushNotificationEventType::None;
};

struct PushNotificationEventSettings {
    FIELDS(PushNotificationEventSettings, EventType)
    virtual ~PushNotificationEventSettings() = default;
    PushNotificationEventType EventType = PushNotificationEventType::None;
};

struct PushNotificationEventSettingsLottery : PushNotificationEventSettings {
    FIELDS_OF(PushNotificationEventSettingsLottery, PushNotificationEventSettings, _lotteryWinRange)
    FloatRange _lotteryWinRange{5000, 15000};
};

struct PushNotificationEventSettingsList : Settings::Base {
    FIELDS(PushNotificationEventSettingsList, _pushNotificationEventSettings)
    std::vector<std::shared_ptr<PushNotificationEventSettings>> _pushNotificationEventSettings;

    /// None when the list has no entry for it.
    const PushNotificationEventSettings* GetPushEventSettings(PushNotificationEventType type) const {
        for (const auto& entry : _pushNotificationEventSettings)
            if (entry && entry->EventType == type) return entry.get();
        return nullptr;
    }
};
