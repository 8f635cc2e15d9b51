#include "engine/time/Loop.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"

namespace engine {

int Loop::Each(Phase phase, std::function<void()> work) {
    _steps[static_cast<std::size_t>(phase)].Each.emplace_back(_nextToken, std::move(work));
    return _nextToken++;
}

void Loop::Forget(int token) {
    for (Steps& steps : _steps)
        for (auto& [id, work] : steps.Each)
            if (id == token) id = 0; // removed after the phase, which may be running
}

void Loop::Next(Phase phase, std::function<void()> work) {
    _steps[static_cast<std::size_t>(phase)].Next.push_back(std::move(work));
}

void Loop::Run(Phase phase) {
    Steps& steps = _steps[static_cast<std::size_t>(phase)];
    for (auto& work : std::exchange(steps.Next, {})) Guard("frame", work);
    for (std::size_t i = 0; i < steps.Each.size(); ++i)
        if (steps.Each[i].first) {
            auto work = steps.Each[i].second; // a copy, because the list may grow under way
            Guard("frame", work);
        }
    std::erase_if(steps.Each, [](auto& entry) { return entry.first == 0; });
}

void Loop::Advance(double realSeconds) {
    Clock& clock = Single<Clock>();
    clock.Advance(realSeconds);
    _running = true;
    Run(Phase::Input);
    for (_fixedRest += clock.Delta(); _fixedRest >= FixedStep; _fixedRest -= FixedStep) Run(Phase::Fixed);
    for (int phase = static_cast<int>(Phase::Start); phase < static_cast<int>(Phase::Count); ++phase)
        Run(static_cast<Phase>(phase));
    _running = false;
}

void Loop::Pass(double seconds, double frame) {
    for (double passed = 0; passed < seconds; passed += frame) Advance(frame);
}

} // namespace engine
