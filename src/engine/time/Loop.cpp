/*
 * Runs a frame: the clock moves first, then come input, the fixed steps that fit, and the other
 * phases in order.
 */
#include "engine/time/Loop.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"

namespace engine {

Subscription Loop::Each(Phase phase, std::function<void()> work) {
    return _steps[static_cast<std::size_t>(phase)].Each.Subscribe([work = std::move(work)] { Guard("frame", work); });
}

void Loop::Next(Phase phase, std::function<void()> work) {
    _steps[static_cast<std::size_t>(phase)].Next.push_back(std::move(work));
}

void Loop::Run(Phase phase) {
    Steps& steps = _steps[static_cast<std::size_t>(phase)];
    // The queue is taken out first, so work that queues more neither disturbs this loop nor runs
    // in it.
    for (auto& work : std::exchange(steps.Next, {})) Guard("frame", work);
    steps.Each();
}

void Loop::Advance(double realSeconds) {
    Clock& clock = Single<Clock>();
    clock.Advance(realSeconds);
    _running = true;
    Run(Phase::Input);
    // A frame of 0.05 runs two steps and carries 0.01 over. Scaled time counts, so at scale 0 none
    // run.
    for (_fixedRest += clock.Delta(); _fixedRest >= FixedStep; _fixedRest -= FixedStep) Run(Phase::Fixed);
    for (int phase = static_cast<int>(Phase::Start); phase < static_cast<int>(Phase::Count); ++phase)
        Run(static_cast<Phase>(phase));
    _running = false;
}

void Loop::Pass(double seconds, double frame) {
    for (double passed = 0; passed < seconds; passed += frame) Advance(frame);
}

} // namespace engine
