#pragma once

#include "engine/Random.h"
#include "engine/time/Clock.h"
#include "game/services/notifications/PushNotificationData.h"

#include <optional>

/// What is to be said, and when, to a player who has left.
namespace NotificationPlan {

using Span = std::chrono::milliseconds;

/// How the game stands. A wait that is not above zero plans nothing.
struct Facts {
    engine::Clock::Moment UtcNow;
    /// Nobody else is told of the lottery.
    bool CharacterIsAdult = false;
    /// When the last daily gift was opened up, in UTC; none while there are no such gifts.
    std::optional<engine::Clock::Moment> DailyRewardEnabled;
    Span ToNextWeeklyEvent{}, ToWeeklyEventEnd{}, ToEnergy{}, IslandTimeLeft{};

    static Facts OfTheGame();
};

/// On the island and on the last page nobody wins anything.
bool IsLifePlayed();

struct Entry {
    Span Offset;
    std::string Body;
    std::optional<PushNotificationEventType> Payload;
};

/// `chance` only chooses among the words. While the player is here, energy is all that is planned.
std::vector<Entry> Make(const Facts& facts, bool isPlaying, engine::Random& chance);
std::string Title(engine::Random& chance);

} // namespace NotificationPlan
