#pragma once

#include "engine/Signal.h"

#include <coroutine>
#include <exception>

namespace engine {

/// Work that is spread over time, written as one function:
///
///     Routine Countdown(Label& label) {
///         for (int left = 3; left > 0; --left) {
///             label.Text = std::to_string(left);
///             co_await Seconds(1);
///         }
///     }
///     Routine counting = Start(Countdown(label));
///
/// The first step runs at once when it is started. Letting the handle go does not stop it; its owner may.
/// Give a coroutine its data as arguments, never by the capture of a lambda.
class Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct Wait {
        enum class For { Frame, EndOfFrame, FixedTick, Seconds, RealSeconds, Condition };
        For What = For::Frame;
        double Seconds = 0;
        std::function<bool()> Condition;

        bool await_ready() const { return false; }
        void await_suspend(Handle handle);
        void await_resume() const {}
    };

    Routine() = default;
    bool Done() const;
    /// Lets go of it where it stands.
    void Stop();

    /// Inside a routine: runs another one to its end.
    auto operator co_await() const {
        struct Awaiter : Wait {
            bool await_ready() const { return !Condition || Condition(); }
        };
        Routine other = *this;
        other.Begin();
        Awaiter awaiter;
        awaiter.What = Wait::For::Condition;
        awaiter.Condition = [other] { return other.Done(); };
        return awaiter;
    }

private:
    friend class Routines;
    friend Routine Start(Routine routine);
    struct State;
    void Begin() const;
    std::shared_ptr<State> _state;
};

struct Routine::State {
    Handle Body;
    Wait Until;
    double Since = 0;
    bool Finished = false, Resuming = false, Begun = false;
    ~State();
    void Resume();
};

struct Routine::promise_type {
    std::weak_ptr<State> Home;
    std::exception_ptr Failure;
    Routine get_return_object();
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() { Failure = std::current_exception(); }
};

Routine Start(Routine routine);

inline Routine::Wait NextFrame() { return {}; }
inline Routine::Wait EndOfFrame() { return {Routine::Wait::For::EndOfFrame, 0, {}}; }
inline Routine::Wait FixedTick() { return {Routine::Wait::For::FixedTick, 0, {}}; }
inline Routine::Wait Seconds(double seconds) { return {Routine::Wait::For::Seconds, seconds, {}}; }
inline Routine::Wait RealSeconds(double seconds) { return {Routine::Wait::For::RealSeconds, seconds, {}}; }
/// Asked once a frame.
inline Routine::Wait Until(std::function<bool()> condition) {
    return {Routine::Wait::For::Condition, 0, std::move(condition)};
}

/// All routines that wait for something.
class Routines {
public:
    Routines();

private:
    friend class Routine;
    void Step(Routine::Wait::For kind);
    std::vector<std::shared_ptr<Routine::State>> _waiting;
    std::vector<Subscription> _frames;
};

} // namespace engine
