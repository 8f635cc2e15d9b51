#pragma once

#include "engine/Signal.h"

#include <set>

namespace engine {

/// Two letters of a real keyboard: one is let go while the other is held. The window tells what the keys do.
class KeyChords {
public:
    /// Capital letters.
    void Down(char letter) { _held.insert(letter); }
    void Up(char letter) {
        if (!_held.erase(letter)) return;
        for (char held : _held) OnChord(held, letter);
    }
    /// The window has lost the keyboard.
    void Forget() { _held.clear(); }

    /// Held, released.
    Signal<char, char> OnChord;

private:
    std::set<char> _held;
};

} // namespace engine
