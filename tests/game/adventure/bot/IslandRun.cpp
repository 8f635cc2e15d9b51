/*
 * Lets a bot play an island run move by move, with the choice of each move handed in by the
 * caller, and registers two habits: one presses anything open, the other gives plain answers and
 * sleeps. The loop around the moves fails a day without end, a lasting pause or a popup queue that
 * does not clear, and at the end records the last day and whether the run led home.
 */
#include "game/adventure/bot/IslandRun.h"

#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "support/IslandGame.h"

namespace bot {

void PlayIsland(Player& player, const std::function<void(Player&)>& move) {
    // A well-built camp with nobody left to feed can last for ever: then the player gets up.
    constexpr int LastDay = 60, LongestDay = 10000, PatienceOnIsland = 200;
    if (!Castaway::OnIsland()) {
        player.Wait(1); // who breaks off at the end of a run is still on the way home
        Adventure::FlyToIsland();
    }
    player.Wait(5);
    if (!Castaway::OnIsland()) return player.Fail("the island does not open");
    const bool rich = player.Sometimes(0.2);
    if (rich) Castaway::Gems() = 2000;
    int day = 1;
    bool rescued = false;
    for (int moves = 0, stuck = 0; Castaway::OnIsland() && !player.IsOver() && day < LastDay; ++moves) {
        if (moves > LongestDay) return player.Fail("a day on the island has no end");
        // Has to come before the next line raises day, or a new day would go unnoticed and the
        // moves of the whole run would count towards the limit of one day.
        if (Castaway::Day() > day) moves = 0;
        day = std::max(day, Castaway::Day());
        // Kept once seen, since the popup may be gone when the loop ends.
        rescued |= Castaway::Sees<Adventure::EndAdventurePopup>();
        const auto& queues = PopupQueueManager::Instance();
        const bool home = HeadlessGame::FindButton("sleep");
        const bool paused = Adventure::Island().IsPaused();
        // Counted only where the sleep button is found. Elsewhere the count is held, and a look at
        // home without a pause or a popupless queue sets it back to 0.
        stuck = !home ? stuck : paused || (queues.HasCurrent() && !queues.FirstPopup()) ? stuck + 1 : 0;
        if (stuck > PatienceOnIsland)
            return player.Fail(paused ? "the island stays paused" : "a popup queue stays open on the island");
        move(player);
    }
    const std::string whose = rich ? "island with gems: " : "island: ";
    player.Notes().Figure(whose + "last day", day);
    player.Notes().Share(whose + "got home", rescued);
}

void PressAnythingOnIsland(Player& player) {
    std::vector<ui::Pressable*> open;
    engine::Single<ui::Stage>().Root().Each<ui::Pressable>([&](ui::Pressable& control) {
        if (control.CanPress() && control.Name() != "leave" && control.Name() != "menu") open.push_back(&control);
    });
    // Gems are there to be spent: who has some leaves no list unanswered.
    for (ui::Pressable* control : open)
        if (auto* list = dynamic_cast<ui::Dropdown*>(control); list && *list->Chosen < 0 && Castaway::Gems() > 0)
            return player.Act(*list);
    // Gives each control the same chance. With three open the last gets 1/3, the next 1/2 of the
    // remaining 2/3, and the first whatever is left, again 1/3. With none open the player waits.
    for (std::size_t left = open.size(); left > 0; --left)
        if (player.Sometimes(1.0 / static_cast<double>(left))) return player.Act(*open[left - 1]);
    player.Wait(0.2);
}

} // namespace bot

HABIT("island", "flies to the island at once and presses anything there") {
    habit.Instead = [](bot::Player& player) { bot::PlayIsland(player, &bot::PressAnythingOnIsland); };
}

HABIT("island-sleeper", "flies to the island and only sleeps") {
    habit.Instead = [](bot::Player& player) {
        bot::PlayIsland(player, [](bot::Player& sleeper) {
            // The plain answer, also to death; never the one for gems or the campfire.
            const std::string answers[] = {"ok", CommonText("ok"),
                                           LocalizationProvider::GetRandom({"adventure/run/NewDay"}, "go_to_sleep_yes"),
                                           CommonText("back"), "sleep"};
            // One press a move: the first of these buttons that can be pressed ends the move, and
            // a popup that has none of them is left to AnswerPopup.
            for (const std::string& button : answers)
                if (sleeper.Press(button)) return sleeper.Wait(0.5);
            HeadlessGame::AnswerPopup();
            sleeper.Wait(0.5);
        });
    };
}
