/*
 * Plays timelines: each entry has a start, a length and a curve, and its callback receives the
 * eased progress. A `Motion` builds and steers a shared `State`; `Motions` advances the started
 * ones once a frame. Callbacks may start or kill their own motion, so `Run` is compared after them
 * to notice it.
 */
#include "engine/time/Motion.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"

#include <QEasingCurve>
#include <algorithm>
#include <cmath>

namespace engine {

float Eased(Ease ease, float progress) {
    using Curve = QEasingCurve;
    // Indexed by the value of `Ease`, so the order here must be that of the enum.
    static const Curve Curves[] = {Curve::OutQuad,  Curve::Linear,     Curve::InQuad,     Curve::InOutQuad,
                                   Curve::InCubic,  Curve::OutCubic,   Curve::InOutCubic, Curve::InQuart,
                                   Curve::OutQuart, Curve::InOutQuart, Curve::InCirc,     Curve::OutCirc,
                                   Curve::InBack,   Curve::OutBack,    Curve::InOutBack,  Curve::InSine,
                                   Curve::OutSine,  Curve::InOutSine,  Curve::OutExpo};
    return static_cast<float>(Curves[static_cast<std::size_t>(ease)].valueForProgress(progress));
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
    // `Length` is the latest end of the entries and pauses, and the place where `Add` puts the
    // next entry.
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
                // Made only when the entry's time has come, so it can start from the values of
                // that moment. A rewound motion asks again.
                if (entry.Begins) entry.Applies = entry.Begins();
            }
            // An entry at 1 lasting 2 seconds has 0.25 at 1.5. One without length is complete at
            // once, which avoids dividing by zero.
            double progress = entry.Seconds > 0 ? std::min((Passed - entry.At) / entry.Seconds, 1.0) : 1.0;
            // Marked before the callback runs; marked after it, a restart from within would lose
            // its rewound stage.
            if (progress >= 1) entry.Stage = 2;
            if (entry.Applies) {
                // A copy, because the callback may add entries and so move the one it belongs to.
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
            // With a length of 2, reaching 2.3 carries 0.3 into the next round, so loops do not
            // drift. `Rewind` clears `Passed`, hence the order.
            double rest = std::fmod(Passed, Length);
            Rewind();
            Passed = rest;
            return;
        }
        // Cleared before the callbacks, so that one of them can start the motion again. They run
        // from a copy, as they may add others.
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
    // An entry inserted within the present length does not change it.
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
    // An entry without length, so the work is called once in each round.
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
    // A killed motion stays in the list until the end of a step. Started again before that, it
    // must not be listed twice, or it would advance twice a frame.
    if (!std::exchange(state->Runs, true) && std::find(running.begin(), running.end(), state) == running.end())
        running.push_back(state);
    // Applies what lies at time 0 without waiting for a frame. A motion without length is done
    // before this returns.
    state->Advance(0);
    return *this;
}

void Motion::Kill() {
    // The new number makes an `Advance` under way stop, and the `OnDone` work is not called.
    ++_state->Run;
    _state->Runs = false;
}

bool Motion::Running() const { return _state->Runs; }
double Motion::Duration() const { return _state->Length; }

Motions::Motions() : _frames(Single<Loop>().Each(Phase::Motions, [this] { Step(); })) {}

void Motions::Step() {
    const Clock& clock = Single<Clock>();
    // Motions started during the step are added behind `count` and wait for the next frame. The
    // index and the copied pointer stay valid when the list grows.
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        auto state = _running[i];
        if (state->Runs && !Guard("motion", [&] { state->Advance(state->Real ? clock.RealDelta() : clock.Delta()); }))
            state->Runs = false;
    }
    // Removed only after the loop, so that no index shifts under it.
    std::erase_if(_running, [](auto& state) { return !state->Runs; });
}

} // namespace engine
