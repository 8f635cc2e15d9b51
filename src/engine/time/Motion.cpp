#include "engine/time/Motion.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float Pi = 3.14159265f;
constexpr float Overshoot = 1.70158f;

float PowerIn(float t, int power) { return std::pow(t, static_cast<float>(power)); }
float PowerOut(float t, int power) { return 1 - PowerIn(1 - t, power); }
float Both(float t, float (*in)(float, int), int power) {
    return t < 0.5f ? in(2 * t, power) / 2 : 1 - in(2 - 2 * t, power) / 2;
}
float BackIn(float t, float overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }

} // namespace

float Eased(Ease ease, float t) {
    switch (ease) {
    case Ease::Linear:
        return t;
    case Ease::InQuad:
        return PowerIn(t, 2);
    case Ease::OutQuad:
        return PowerOut(t, 2);
    case Ease::InOutQuad:
        return Both(t, PowerIn, 2);
    case Ease::InCubic:
        return PowerIn(t, 3);
    case Ease::OutCubic:
        return PowerOut(t, 3);
    case Ease::InOutCubic:
        return Both(t, PowerIn, 3);
    case Ease::InQuart:
        return PowerIn(t, 4);
    case Ease::OutQuart:
        return PowerOut(t, 4);
    case Ease::InOutQuart:
        return Both(t, PowerIn, 4);
    case Ease::InCirc:
        return 1 - std::sqrt(1 - t * t);
    case Ease::OutCirc:
        return std::sqrt(1 - (t - 1) * (t - 1));
    case Ease::InBack:
        return BackIn(t, Overshoot);
    case Ease::OutBack:
        return 1 - BackIn(1 - t, Overshoot);
    case Ease::InOutBack:
        return t < 0.5f ? BackIn(2 * t, Overshoot * 1.525f) / 2 : 1 - BackIn(2 - 2 * t, Overshoot * 1.525f) / 2;
    case Ease::InSine:
        return 1 - std::cos(t * Pi / 2);
    case Ease::OutSine:
        return std::sin(t * Pi / 2);
    case Ease::InOutSine:
        return (1 - std::cos(t * Pi)) / 2;
    case Ease::OutExpo:
        return t >= 1 ? 1 : 1 - std::pow(2.0f, -10 * t);
    }
    return t;
}

struct Motion::State : std::enable_shared_from_this<Motion::State> {
    struct Entry {
        double At, Seconds;
        Ease Curve;
        Begin Begins;
        Apply Applies;
        int Stage = 0; // 0 not begun, 1 under way, 2 done
    };
    std::vector<Entry> Entries;
    double Length = 0, Passed = 0;
    bool Loops = false, Real = false, Runs = false;
    std::vector<std::function<void()>> Done;
    int Run = 0; // tells whether a callback has started or stopped the motion anew

    void Rewind() {
        Passed = 0;
        for (Entry& entry : Entries) entry.Stage = 0;
    }

    /// Entries act in the order of their times, so that a later value wins over an earlier one.
    void Apply(int run) {
        for (std::size_t i = 0; i < Entries.size(); ++i) {
            if (Run != run) return;
            Entry& entry = Entries[i];
            if (entry.Stage == 2 || Passed < entry.At) continue;
            if (entry.Stage == 0) {
                entry.Stage = 1;
                if (entry.Begins) entry.Applies = entry.Begins();
            }
            double progress = entry.Seconds > 0 ? std::min((Passed - entry.At) / entry.Seconds, 1.0) : 1.0;
            if (progress >= 1) entry.Stage = 2;
            if (entry.Applies) {
                auto apply = entry.Applies;
                apply(progress >= 1 ? Eased(entry.Curve, 1) : Eased(entry.Curve, static_cast<float>(progress)));
            }
        }
    }

    void Advance(double seconds) {
        int run = Run;
        Passed += seconds;
        Apply(run);
        if (Run != run || Passed < Length) return;
        if (Loops && Length > 0) {
            double rest = std::fmod(Passed, Length);
            Rewind();
            Passed = rest;
            return;
        }
        Runs = false;
        for (auto& work : std::vector(Done)) work();
    }
};

Motion::Motion() : _state(std::make_shared<State>()) {}

Motion& Motion::Add(double seconds, Ease ease, Apply apply) {
    return Insert(_state->Length, seconds, ease, std::move(apply));
}
Motion& Motion::AddFrom(double seconds, Ease ease, Begin begin) {
    return InsertFrom(_state->Length, seconds, ease, std::move(begin));
}
Motion& Motion::Insert(double at, double seconds, Ease ease, Apply apply) {
    _state->Entries.push_back({at, seconds, ease, {}, std::move(apply)});
    _state->Length = std::max(_state->Length, at + seconds);
    return *this;
}
Motion& Motion::InsertFrom(double at, double seconds, Ease ease, Begin begin) {
    _state->Entries.push_back({at, seconds, ease, std::move(begin), {}});
    _state->Length = std::max(_state->Length, at + seconds);
    return *this;
}
Motion& Motion::Pause(double seconds) {
    _state->Length += seconds;
    return *this;
}
Motion& Motion::Call(std::function<void()> work) { return InsertCall(_state->Length, std::move(work)); }
Motion& Motion::InsertCall(double at, std::function<void()> work) {
    return Insert(at, 0, Ease::Linear, [work = std::move(work)](float) { work(); });
}
Motion& Motion::Endless() {
    _state->Loops = true;
    return *this;
}
Motion& Motion::RealTime() {
    _state->Real = true;
    return *this;
}
Motion& Motion::OnDone(std::function<void()> work) {
    _state->Done.push_back(std::move(work));
    return *this;
}

Motion& Motion::Start() {
    auto state = _state;
    ++state->Run;
    state->Rewind();
    auto& running = Single<Motions>()._running;
    if (!std::exchange(state->Runs, true) && std::find(running.begin(), running.end(), state) == running.end())
        running.push_back(state);
    state->Advance(0);
    return *this;
}

void Motion::Kill() {
    ++_state->Run;
    _state->Runs = false;
}

bool Motion::Running() const { return _state->Runs; }
double Motion::Duration() const { return _state->Length; }

Motions::Motions() : _token(Single<Loop>().Each(Phase::Motions, [this] { Step(); })) {}
Motions::~Motions() { Single<Loop>().Forget(_token); }

void Motions::Step() {
    const Clock& clock = Single<Clock>();
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        auto state = _running[i];
        if (state->Runs && !Guard("motion", [&] { state->Advance(state->Real ? clock.RealDelta() : clock.Delta()); }))
            state->Runs = false;
    }
    std::erase_if(_running, [](auto& state) { return !state->Runs; });
}

} // namespace engine
