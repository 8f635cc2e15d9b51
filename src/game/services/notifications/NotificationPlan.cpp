/*
 * Turns Facts into a list of texts, each with its wait from now and an optional payload. Make
 * reads the time from Facts and not from a clock, so the same facts and the same state of chance
 * give the same plan for a given language. Entries are added by subject, not sorted by time.
 */
#include "game/services/notifications/NotificationPlan.h"

#include "game/core/LocalizationProvider.h"
#include "game/ui/facade/Application.h"

namespace NotificationPlan {

namespace {

using namespace std::chrono_literals;
using Kind = PushNotificationEventType;

const LocalizedText Texts{"services/Notifications"};

/// Empty where the language has no such words.
std::string Draw(std::string_view key, engine::Random& chance) {
    const LocalizationProvider::Variants* variants = nullptr;
    LocalizationProvider::TryGetAll(Texts, key, variants);
    return variants->at(static_cast<std::size_t>(chance.Whole(static_cast<int>(variants->size()))));
}

void AddComeBacks(std::vector<Entry>& plan, const Facts& facts, engine::Random& chance) {
    const LocalizationProvider::Variants* all = nullptr;
    // Without come-back texts the lottery entries below are left out too.
    if (!LocalizationProvider::TryGetAll(Texts, "notification/come_back", all)) return;
    std::vector<std::string> unsaid;
    // Draws without repeating until the texts run out, then starts again with the full set. With
    // three texts, the fourth draw is the first that can repeat one.
    auto next = [&] {
        if (unsaid.empty()) unsaid = *all;
        auto drawn = unsaid.begin() + chance.Whole(static_cast<int>(unsaid.size()));
        std::string text = std::move(*drawn);
        unsaid.erase(drawn);
        return text;
    };
    // Lies above zero and at most at 24 hours, since at midnight exactly the floor is the present
    // moment. At 22:00 UTC it is 2 hours, so day 0 falls 14 hours 30 minutes from now, at 12:30
    // UTC tomorrow.
    const Span toMidnight = std::chrono::floor<std::chrono::days>(facts.UtcNow) + 24h - facts.UtcNow;
    for (int day : {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 17, 20, 23, 30, 91}) {
        const Span offset = toMidnight + day * 24h + 12h + 30min;
        // For an adult this makes seven lottery entries, on days 0 to 12, and thirteen come-backs;
        // for others, twenty come-backs. Kind::None is still a payload, unlike the nullopt given
        // for energy.
        if (day < 14 && day % 2 == 0 && facts.CharacterIsAdult)
            plan.push_back({offset, Draw("lottery_push", chance), Kind::Lottery});
        else
            plan.push_back({offset, next(), Kind::None});
    }
}

} // namespace

std::vector<Entry> Make(const Facts& facts, bool isPlaying, engine::Random& chance) {
    std::vector<Entry> plan;
    auto add = [&](Span offset, const std::string& key, std::optional<Kind> payload) {
        if (offset <= 0ms) return;
        if (std::string body = Draw(key, chance); !body.empty()) plan.push_back({offset, std::move(body), payload});
    };
    if (!isPlaying) {
        AddComeBacks(plan, facts, chance);
        // A gift opened up 5 hours ago is announced in 19. After more than a day the wait is
        // negative and add drops it.
        if (facts.DailyRewardEnabled)
            add(24h - (facts.UtcNow - *facts.DailyRewardEnabled), "notification/daily", Kind::Daily);
        add(facts.ToNextWeeklyEvent, "weekly_event_started", Kind::StartWeeklyEvent);
        add(facts.ToWeeklyEventEnd, "weekly_event_ended", Kind::EndWeeklyEvent);
    }
    add(facts.ToEnergy, "notification/body", std::nullopt);
    if (isPlaying) return plan;
    // With 62 hours left, the 68-hour reminder would lie 6 hours back and is dropped, while the
    // one for 48 comes in 14 hours. Without an island the time left is zero, so none of the four
    // is added.
    for (auto [hours, kind] : {std::pair{12, Kind::Adventure12HoursRemaining},
                               {24, Kind::Adventure24HoursRemaining},
                               {48, Kind::Adventure48HoursRemaining},
                               {68, Kind::Adventure68HoursRemaining}})
        add(facts.IslandTimeLeft - hours * 1h, "hours_left/" + std::to_string(hours), kind);
    return plan;
}

std::string Title(engine::Random& chance) {
    return Draw("app/title/" + reflect::NameOf(Vitora::Application::Part()), chance);
}

} // namespace NotificationPlan
