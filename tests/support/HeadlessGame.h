#pragma once

#include "engine/Runtime.h"
#include "engine/Signal.h"
#include "engine/ui/Controls.h"
#include "support/MemoryDisk.h"

#include <cstdint>
#include <string>
#include <vector>

/// The whole game without a window, its files in memory: for tests, the bot and measurements. It presses what a player
/// would press, through the same gate.
class HeadlessGame {
public:
    /// With the disk of an earlier game it is the next start of the same installation. It starts as the program
    /// does, through the splash and the loading scene; `prepare` comes before them.
    explicit HeadlessGame(std::uint64_t seed = 1, std::shared_ptr<engine::MemoryDisk> disk = {},
                          const std::function<void()>& prepare = {});

    /// For `prepare`: the tutorial is shown. Otherwise a game begins with all its steps done.
    static void AsNewcomer();

    const std::shared_ptr<engine::MemoryDisk>& Disk() const { return _disk; }
    /// Lets time pass in frames.
    void Pass(double seconds);
    /// Runs frames until nothing moves any more, and no request is under way.
    void Settle();

    /// A random life, made on the screen for it.
    void NewLife();
    /// One year on; popups in the way are answered with their first button. False when the year does not pass.
    bool AgeUp();
    /// Presses the button of this name or with this text. False when there is none that can be pressed.
    static bool Press(std::string_view nameOrText);
    static ui::Button* FindButton(std::string_view nameOrText);
    /// All that can be read in it, a line for each text.
    static std::string WordsOf(const ui::Element& element);
    /// Presses the first button of the open popup that can be pressed.
    static bool AnswerPopup();

    /// What keeps the next year from beginning, for messages.
    std::string Standing() const;
    /// Errors and failures that were reported, the newest last.
    const std::vector<std::string>& Faults() const { return _faults; }

private:
    std::vector<std::string> _faults; // before the runtime, which may report some while it ends
    engine::Subscription _listening;
    engine::Runtime _runtime;
    std::shared_ptr<engine::MemoryDisk> _disk;
};
