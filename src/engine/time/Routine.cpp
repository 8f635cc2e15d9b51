/*
 * Runs coroutines in slices: Start carries one to its first co_await, which notes in its State
 * what it waits for, and the State joins the waiting list. Three phases of the loop walk that list
 * and resume whoever is due. The State owns the coroutine frame and is shared by handles and list,
 * so a dropped handle leaves the work running.
 */
#include "engine/time/Routine.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/time/Loop.h"

#include <algorithm>

namespace engine {

Routine Routine::promise_type::get_return_object() {
    Routine routine;
    routine._state = std::make_shared<State>();
    routine._state->Body = Handle::from_promise(*this);
    // Weak, because the State owns the frame in which this promise lives; a strong pointer would
    // keep both alive for ever.
    Home = routine._state;
    return routine;
}

Routine::State::~State() {
    if (Body) Body.destroy();
}

void Routine::State::Resume() {
    Resuming = true;
    bool well = Guard("routine", [this] {
        Body.resume();
        if (Body.promise().Failure) std::rethrow_exception(Body.promise().Failure);
    });
    Resuming = false;
    // A routine that fails or is stopped counts as finished, so that nobody waits for it for ever.
    if (!well || Finished || Body.done()) {
        Finished = true;
        // Body is emptied before the frame goes, so neither Stop nor the destructor can destroy it
        // twice.
        std::exchange(Body, {}).destroy();
    }
}

void Routine::Wait::await_suspend(Handle handle) {
    auto state = handle.promise().Home.lock();
    const Clock& clock = Single<Clock>();
    state->Until = *this;
    state->Since = What == For::RealSeconds ? clock.RealSeconds() : clock.Seconds();
}

bool Routine::Done() const { return !_state || _state->Finished; }

void Routine::Stop() {
    if (!_state || _state->Finished) return;
    _state->Finished = true;
    // A routine that stops itself is still executing in its frame. The flag is enough then: Resume
    // destroys the frame once control is back.
    if (!_state->Resuming && _state->Body) std::exchange(_state->Body, {}).destroy();
}

void Routine::Begin() const {
    if (!_state || _state->Finished || std::exchange(_state->Begun, true)) return;
    _state->Resume();
    if (!_state->Finished) Single<Routines>()._waiting.push_back(_state);
}

Routine Start(Routine routine) {
    routine.Begin();
    return routine;
}

Routines::Routines() {
    Loop& loop = Single<Loop>();
    using For = Routine::Wait::For;
    _frames = {loop.Each(Phase::Fixed, [this] { Step(For::FixedTick); }),
               loop.Each(Phase::Routines, [this] { Step(For::Frame); }),
               loop.Each(Phase::EndOfFrame, [this] { Step(For::EndOfFrame); })};
}

void Routines::Step(Routine::Wait::For kind) {
    using For = Routine::Wait::For;
    const Clock& clock = Single<Clock>();
    auto ready = [&](const Routine::State& state) {
        switch (state.Until.What) {
        case For::EndOfFrame:
        case For::FixedTick:
            return state.Until.What == kind;
        case For::Frame:
            return kind == For::Frame;
        case For::Seconds:
            // The tolerance absorbs rounding: ten ticks of 0.1 add up to 0.9999999999999999, which
            // still counts as one second.
            return kind == For::Frame && clock.Seconds() - state.Since >= state.Until.Seconds - 1e-9;
        case For::RealSeconds:
            return kind == For::Frame && clock.RealSeconds() - state.Since >= state.Until.Seconds - 1e-9;
        case For::Condition:
            return kind == For::Frame && (!state.Until.Condition || state.Until.Condition());
        }
        return true;
    };
    // Routines that begin to wait in this step are looked at in the next.
    for (std::size_t i = 0, count = _waiting.size(); i < count; ++i) {
        // A copy and an index, since a resumed routine may start others and make the list
        // reallocate.
        auto state = _waiting[i];
        bool now = false;
        if (!state->Finished && Guard("routine", [&] { now = ready(*state); }) && now) state->Resume();
    }
    std::erase_if(_waiting, [](auto& state) { return state->Finished; });
}

} // namespace engine
