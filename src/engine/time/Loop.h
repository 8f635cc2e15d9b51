#pragma once

#include "engine/Signal.h"

#include <array>

namespace engine {

/// The steps of one frame, in this order. Input is never delivered inside a run of the game's systems.
enum class Phase { Input, Fixed, Start, Update, Routines, Motions, Late, Draw, EndOfFrame, Destruction, Count };

/// Runs frames. The window calls `Advance` with the time that has passed, a test with the time it wants to pass.
class Loop {
public:
    static constexpr double FixedStep = 0.02;

    /// Runs `work` in each frame at its phase, for as long as the subscription is kept.
    [[nodiscard]] Subscription Each(Phase phase, std::function<void()> work);
    /// Runs `work` once, when the phase comes next; work asked for in its own phase waits for the next frame.
    void Next(Phase phase, std::function<void()> work);

    /// One frame.
    void Advance(double realSeconds = 1.0 / 60);
    /// Many frames, for tests.
    void Pass(double seconds, double frame = 1.0 / 60);
    bool Running() const { return _running; }

private:
    void Run(Phase phase);
    struct Steps {
        Signal<> Each;
        std::vector<std::function<void()>> Next;
    };
    std::array<Steps, static_cast<std::size_t>(Phase::Count)> _steps;
    double _fixedRest = 0;
    bool _running = false;
};

} // namespace engine
