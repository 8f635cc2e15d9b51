#pragma once

#include <chrono>

namespace engine {

/// Time as the game sees it. Only the loop moves it; nothing in the game reads a clock on the wall.
class Clock {
public:
    using Moment = std::chrono::sys_time<std::chrono::milliseconds>;

    /// Since the start; stands still while `Scale` is 0.
    double Seconds() const { return _seconds; }
    double RealSeconds() const { return _realSeconds; }
    /// Length of the running frame.
    double Delta() const { return _delta; }
    double RealDelta() const { return _realDelta; }
    long Frame() const { return _frame; }
    float Scale = 1;

    /// The date outside: at the start as the device tells it, from then on moved with the frames.
    Moment UtcNow() const { return _start + std::chrono::milliseconds(static_cast<long long>(_realSeconds * 1000)); }
    Moment LocalNow() const { return UtcNow() + ZoneOffset; }
    void SetUtcNow(Moment now) {
        _start = now - std::chrono::milliseconds(static_cast<long long>(_realSeconds * 1000));
    }
    std::chrono::minutes ZoneOffset{0};

    void Advance(double realSeconds) {
        _realDelta = realSeconds;
        _delta = realSeconds * static_cast<double>(Scale);
        _realSeconds += _realDelta;
        _seconds += _delta;
        ++_frame;
    }

private:
    double _seconds = 0, _realSeconds = 0, _delta = 0, _realDelta = 0;
    long _frame = 0;
    Moment _start{std::chrono::milliseconds(1735689600000)}; // the first of January 2025, until the device is asked
};

} // namespace engine
