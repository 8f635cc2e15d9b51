/*
 * Plays seeded lives with the bot and checks what the report of each life tells: its failures,
 * what was reached and which texts stayed unread. A test steers a life through a Habit, whose
 * callbacks run inside the game, and Live hands back the Report that the assertions read. The seed
 * is 3 throughout, so a life that fails can be played again. Deeds that must be noticed are done
 * at the age of ten, because the failure text is expected to name that year.
 */
#include "engine/time/Loop.h"
#include "game/core/CommonUtils.h"
#include "game/model/money/BankAccount.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "support/KeepOn.h"
#include "support/bot/Player.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {

// The deed is captured by value, since the habit is used after this call has returned. Strolls are
// off, which leaves the deed as the only thing added to the plain habit.
bot::Habit HabitThatAtTen(std::function<void(bot::Player&)> deed) {
    bot::Habit habit = bot::Habit::Plain();
    habit.Strolls = 0;
    habit.EachYear = [deed](bot::Player& player) {
        if (player.Me().AgeInYears() == 10) deed(player);
    };
    return habit;
}

// Every case does one forbidden thing and expects exactly one failure, holding the year, the
// telling text and the press that led there.
TEST(Bot, TellsWhatMustNotBeWithThePressesThatLedThere) {
    const std::pair<const char*, std::function<void(bot::Player&)>> cases[] = {
        {"the popup queue 'forgotten' stays open and empty",
         [](bot::Player& player) {
             PopupQueueManager::Instance().CreateQueueIfNotExist("forgotten");
             PopupQueueManager::Instance().AddPopup(
                 "forgotten",
                 ShowPopup(DefaultPopup{.ActionsSettings = {{.Title = "OK", .Action = [] {
                                                                 // Only the popup is hidden; nothing here closes the
                                                                 // queue, so "forgotten" is left with nothing in it.
                                                                 Vitora::Model::Instance().Send(HideCurrentPopup{});
                                                             }}}}));
             player.Wait(1);
             player.Press("OK");
         }},
        {"a handled error: oops", [](bot::Player&) { CommonUtils::SendHandledError("oops"); }},
        {"a tag or an argument is left in 'Estoy cansad%G:0:o:a%.'",
         [](bot::Player& player) { player.Me().AgeLog.AddRecord("Estoy cansad%G:0:o:a%."); }},
        {"a romance with somebody under 18", [](bot::Player&) {
             // The player is ten at this point, so one of the pair is under 18 whoever comes first
             // in the list.
             ecs::Entity somebody = Vitora::Model::Instance().GetAliveNpcEntities().at(0);
             somebody.At<Components::NpcComponent>().Npc->SetPersonalRelationship(PersonalRelationshipType::Engaged);
         }}};
    for (const auto& [told, deed] : cases) {
        bot::Report life = bot::Player(3, HabitThatAtTen(deed)).Live();
        // An assertion that stops the test, because the next lines read Failures[0].
        ASSERT_EQ(life.Failures.size(), 1u) << told;
        EXPECT_NE(life.Failures[0].find(std::string("year 10: ") + told), std::string::npos) << life.Failures[0];
        EXPECT_NE(life.Failures[0].find("MainScreenController/agePlus"), std::string::npos) << life.Failures[0];
    }
}

TEST(Bot, BreaksOffAndTellsWhatARestartHasChanged) {
    bot::Habit habit = bot::Habit::Plain();
    habit.BreaksOff = 0.05;
    bot::Report life = bot::Player(3, habit).Live({.Years = 8});
    EXPECT_EQ(life.Failures, std::vector<std::string>());
    // Without at least one break the empty list of failures above would prove nothing.
    EXPECT_FALSE(life.Reached["break"].empty());

    // A game in which money comes from nowhere.
    habit.Prepare = [] {
        KeepOn(engine::Single<engine::Loop>().Each(engine::Phase::EndOfFrame, [] {
            // Frames in which no character exists are skipped.
            if (ecs::Entity me = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>())
                me.At<Components::Wallet>().Money->Inc(1);
        }));
    };
    life = bot::Player(3, habit).Live({.Years = 8});
    ASSERT_EQ(life.Failures.size(), 1u);
    EXPECT_NE(life.Failures[0].find(", the money of "), std::string::npos) << life.Failures[0];
}

TEST(Bot, WalksToAnEntryAndReportsItWithAllThatWasNotReached) {
    auto live = [] {
        // The bot writes here while it lives and Print adds the report afterwards, so the returned
        // text holds both.
        std::ostringstream read;
        auto deed = [](bot::Player& player) {
            player.Restart();
            EXPECT_TRUE(player.Visit(bot::Entry::TalkInteraction, [](const NavigationPoint&) { return 1.f; }));
            EXPECT_FALSE(player.Visit(bot::Entry::Vacancy)) << "no child is offered a job";
            player.Fail("enough");
        };
        bot::Report life = bot::Player(3, HabitThatAtTen(deed), &read).Live();
        life.Print(read);
        return read.str();
    };
    const std::string told = live();
    // The newline in front ties a match to the start of a line and the one behind to its end. The
    // figure has none behind it, because its value is left open.
    for (const char* line : {"\nreached entry TalkInteraction 1\n", "\nreached communication TalkInteraction 1\n",
                             "\nreached entry Vacancy 0\n", "\nreached popup DeathPopup 0\n", "\nfigure popups_a_year ",
                             "\nunread nav_title_id_vacancy\n", "\n== 10 ==\n"})
        EXPECT_NE(told.find(line), std::string::npos) << line;
    // The entry that was visited must be missing from the unread texts, while the vacancy that was
    // refused is listed among them.
    EXPECT_EQ(told.find("\nunread nav_title_id_talkinteraction\n"), std::string::npos);
    // Comparing inside EXPECT_TRUE keeps a mismatch from printing two whole lives.
    EXPECT_TRUE(told == live()) << "a seed gives the same life";
}

} // namespace
