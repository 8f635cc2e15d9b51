#pragma once

#include "engine/time/Routine.h"

#include <algorithm>

namespace DatingSim {

/// Tries again soon, and later with each failure in a row.
class Backoff {
public:
    static constexpr double First = 0.06, Longest = 20;

    Backoff() = default;
    Backoff(const Backoff&) = delete;
    ~Backoff() { _waiting.Stop(); }

    void Later(std::function<void()> attempt) {
        _waiting.Stop();
        _waiting = engine::Start(Wait(_seconds, std::move(attempt)));
        _seconds = std::min(2 * _seconds, Longest);
    }
    /// It has worked, or is given up.
    void Reset() {
        _waiting.Stop();
        _seconds = First;
    }

private:
    static engine::Routine Wait(double seconds, std::function<void()> attempt) {
        co_await engine::RealSeconds(seconds);
        attempt();
    }
    engine::Routine _waiting;
    double _seconds = First;
};

} // namespace DatingSim
