#pragma once

#include "engine/ui/Controls.h"
#include "support/HeadlessGame.h"

#include <deque>
#include <random>

/// Lives whole lives by pressing whatever can be pressed, and tells what went wrong and how it got there.
class RandomPlayer {
public:
    struct Life {
        int Years = 0;
        long Presses = 0;
        bool Died = false;
        int Age = 0; ///< at the end; years that were lived twice count once
        /// With the presses that led there.
        std::vector<std::string> Failures;
    };

    /// `onlyAge` presses nothing but what time asks for.
    explicit RandomPlayer(std::uint64_t seed, bool onlyAge = false);
    Life LiveOne();

private:
    bool PressSomething();
    void Act(ui::Pressable& control);
    std::string Trail() const;

    HeadlessGame _game;
    std::mt19937_64 _choice; ///< apart from the game's own chance
    std::deque<std::string> _trail;
    bool _onlyAge;
};
