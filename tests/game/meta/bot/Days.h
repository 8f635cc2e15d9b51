#pragma once

#include "engine/platform/Preferences.h"
#include "engine/time/Clock.h"
#include "game/meta/daily_rewards/DailyRewards.h"
#include "game/ui/facade/Application.h"
#include "support/bot/Player.h"

namespace bot {

/// The bot's calendar lies among the preferences, so that it outlasts a start.
inline void LetDaysPass(int days) {
    auto& kept = engine::Single<engine::Preferences>();
    kept.Set("bot_days", kept.GetInt("bot_days") + days);
    engine::Single<engine::Clock>().SetUtcNow(engine::Clock().UtcNow() + std::chrono::days(kept.GetInt("bot_days")) +
                                              std::chrono::hours(9));
}

/// The gift of the day, and the event of the week.
inline void TakeWhatIsOffered(Player& player) {
    auto open = [&player](const char* button, const LocalizedText& file, const char* answer) {
        if (player.IsOver() || !player.Press(button)) return;
        player.Wait(1);
        player.Press(LocalizationProvider::GetRandom(file, answer));
        player.AnswerAll();
    };
    player.AnswerAll();
    if (player.Press("home")) player.AnswerAll();
    open("gift", DailyRewardsSettings::Get()._text, "daily_rewards_pp/btn/ok");
    if (!Vitora::Application::EventStarted()) open("event", {}, "weekly_event_start_button");
}

} // namespace bot
