#pragma once

#include "engine/Signal.h"

namespace engine {

/// In the order of the curves in Motion.cpp.
enum class Ease {
    OutQuad, ///< where a feature names none
    Linear,
    InQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InCirc,
    OutCirc,
    InBack,
    OutBack,
    InOutBack,
    InSine,
    OutSine,
    InOutSine,
    OutExpo,
};
float Eased(Ease ease, float progress);

/// A movement in time, of one value or of many in a row. It runs on the game's clock and ends without any window.
///
///     Motion().Add(0.3, Ease::OutBack, [&](float t) { panel.Scale = t; }).Pause(0.1).Call([&] { Close(); }).Start();
class Motion {
public:
    /// Receives the eased progress, 0 to 1 (more where the curve overshoots).
    using Apply = std::function<void(float)>;
    /// Called when the entry begins; gives what is applied from there on. For values that start where they are.
    using Begin = std::function<Apply()>;

    Motion();
    /// Goes on after all that was added before.
    Motion& Add(double seconds, Ease ease, Apply apply);
    Motion& AddFrom(double seconds, Ease ease, Begin begin);
    /// Starts at its own time, beside the others.
    Motion& Insert(double at, double seconds, Ease ease, Apply apply);
    Motion& InsertFrom(double at, double seconds, Ease ease, Begin begin);
    Motion& Pause(double seconds);
    Motion& Call(std::function<void()> work);
    Motion& InsertCall(double at, std::function<void()> work);
    /// Begins anew at the end, without end.
    Motion& Endless();
    /// Time of the outer world: goes on while the game's time stands still.
    Motion& RealTime();
    Motion& OnDone(std::function<void()> work);

    /// Runs from the beginning. Without a duration all of it happens at once. A motion can be started again.
    Motion& Start();
    /// Stops where it is; the end is not reported.
    void Kill();
    bool Running() const;
    double Duration() const;

private:
    friend class Motions;
    struct State;
    std::shared_ptr<State> _state;
};

/// Everything that moves right now.
class Motions {
public:
    Motions();
    bool Any() const { return !_running.empty(); }

private:
    friend class Motion;
    void Step();
    std::vector<std::shared_ptr<Motion::State>> _running;
    Subscription _frames;
};

} // namespace engine
