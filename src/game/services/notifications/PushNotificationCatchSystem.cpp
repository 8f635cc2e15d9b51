/*
 * Carries out what a clicked notification asks for. On each run the system looks for a payload
 * held by PushNotificationProvider, leaves it there until a life is being played, then takes it,
 * reads it as JSON and lets Act post the matching requests. Other code does the actual work in
 * answer to those.
 */
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/economy/Lottery.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/meta/weekly_events/WeeklyEventSettings.h"
#include "game/services/notifications/PushNotificationProvider.h"
#include "game/ui/navigation/NavigationBlock.h"

using namespace Components;

REGISTER_TYPE(PushNotificationEventSettings);
REGISTER_TYPE(PushNotificationEventSettingsLottery);
REGISTER_SETTINGS(PushNotificationEventSettingsList);

namespace {

/// Does what a clicked notification promised, once, as soon as a life is being played. On the island it waits.
class PushNotificationCatchSystem : public ecs::System {
    ecs::Filter<ecs::Inc<PushLotteryWinComponent>> _wins{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _playing{this};
    ui::Ref<PushNotificationProvider> _provider;

public:
    // Looked up once, so the provider has to be initialized before this; if it is missing here,
    // Run does no more than clear old wins.
    void Init() override { _provider = PushNotificationProvider::Instance(); }

    void Run() override {
        // Stands before the early returns, so that a win posted by Act goes on the next run even
        // when no other click is waiting.
        for (ecs::Entity win : _wins) win.Destroy();
        if (!_provider || _provider->GetLastNotificationIntentData().empty() || _playing.Empty()) return;
        if (!NotificationPlan::IsLifePlayed()) return;
        // Taking empties the provider before the text is read. A payload that cannot be read is
        // thus logged once and not tried again on the next run.
        const std::string payload = _provider->TakeIntentData();
        engine::LogInfo("LastPushNotificationIntentData: " + payload);
        PushNotificationData data;
        try {
            json::Read(payload, data, json::Form::Plain, "notification");
        } catch (const json::Error& error) {
            return engine::LogWarning(error.what());
        }
        Act(data.PushNotificationType);
    }

private:
    void Act(PushNotificationEventType type) {
        const auto* settings = SettingsProvider::Get<PushNotificationEventSettingsList>().GetPushEventSettings(type);
        switch (type) {
        case PushNotificationEventType::Lottery:
            // The cast of a null pointer gives null, so a missing entry and one of another type
            // both post no win. The amount is rounded: 7349.6 becomes 7350.
            if (const auto* lottery = dynamic_cast<const PushNotificationEventSettingsLottery*>(settings))
                Home().Post(PushLotteryWinComponent{std::round(lottery->_lotteryWinRange.GetRandom())});
            return;
        case PushNotificationEventType::Daily:
            Home().Post(TurnDailyRewardsRequest{}); // the gift that was promised is that of the new day
            Home().Post(OpenDailyRewardsPopupRequest{});
            return;
        case PushNotificationEventType::StartWeeklyEvent:
        case PushNotificationEventType::EndWeeklyEvent:
            return EventSystem::Send<Messages::WeeklyEvents_EventButtonClick>();
        // Come-backs, which carry None, and the four adventure reminders end here: the payload is
        // used up and nothing is posted.
        default:
            return;
        }
    }
};
REGISTER_SYSTEM(PushNotificationCatchSystem);

} // namespace
