/*
 * Makes notification plans from facts filled in by hand, so no life has to be played. One set of
 * facts is changed as the test goes on: first an adult, then a child, then a child with dated
 * events ahead. The 20 standing entries come first in a plan and the dated ones follow, which is
 * why the last comparison starts at index 20.
 */
#include "game/services/notifications/NotificationPlan.h"

#include "game/core/LocalizationProvider.h"

#include <gtest/gtest.h>
#include <set>

namespace {

TEST(NotificationPlan, SaysEachThingAtItsTime) {
    using namespace std::chrono_literals;
    using enum PushNotificationEventType;
    engine::Runtime fresh;
    LocalizationProvider::Init();
    engine::Random chance;
    NotificationPlan::Facts facts{.UtcNow = engine::Clock().UtcNow() + 23h + 59min, .CharacterIsAdult = true};
    auto count = [](const auto& plan, PushNotificationEventType kind) {
        return std::ranges::count(plan, kind, &NotificationPlan::Entry::Payload);
    };

    auto plan = NotificationPlan::Make(facts, false, chance);
    ASSERT_EQ(plan.size(), 20u);
    EXPECT_EQ(plan.front().Offset, 12h + 31min);
    EXPECT_EQ(plan.back().Offset, 91 * 24h + 12h + 31min);
    EXPECT_EQ(count(plan, Lottery), 7);

    facts.CharacterIsAdult = false;
    plan = NotificationPlan::Make(facts, false, chance);
    EXPECT_EQ(count(plan, None), 20);
    std::set<std::string> words;
    for (std::size_t day = 0; day < 12; ++day) words.insert(plan[day].Body);
    EXPECT_EQ(words.size(), 12u) << "none twice before all were said";

    // Offsets count from UtcNow. A reward enabled 20 h ago comes round after 24 h, so in 4 h. The
    // island's 30 h give one reminder at 30 - 12 = 18 h and one at 30 - 24 = 6 h.
    facts.DailyRewardEnabled = facts.UtcNow - 20h;
    facts.ToNextWeeklyEvent = 50h;
    facts.ToWeeklyEventEnd = 2h;
    facts.ToEnergy = 1min;
    facts.IslandTimeLeft = 30h;
    plan = NotificationPlan::Make(facts, false, chance);
    std::vector<std::pair<NotificationPlan::Span, std::optional<PushNotificationEventType>>> rest;
    for (std::size_t i = 20; i < plan.size(); ++i) rest.emplace_back(plan[i].Offset, plan[i].Payload);
    EXPECT_EQ(rest, (decltype(rest){{4h, Daily},
                                    {50h, StartWeeklyEvent},
                                    {2h, EndWeeklyEvent},
                                    {1min, std::nullopt},
                                    {18h, Adventure12HoursRemaining},
                                    {6h, Adventure24HoursRemaining}}));
    EXPECT_EQ(NotificationPlan::Make(facts, true, chance).size(), 1u) << "while the player is here, only energy";
}

} // namespace
