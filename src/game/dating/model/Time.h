#pragma once

#include "engine/Runtime.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>

namespace DatingSim {

/// Always UTC. The default one, the start of 1970, stands for "never".
using Time = engine::Clock::Moment;

inline Time UtcNow() { return engine::Single<engine::Clock>().UtcNow(); }

/// Servers can send any number; what no calendar has becomes the nearest time that one has.
inline Time ToDateTime(std::int64_t seconds) {
    constexpr std::int64_t EndOfYear9999 = 253402300799;
    return Time(std::chrono::seconds(std::clamp<std::int64_t>(seconds, 0, EndOfYear9999)));
}
inline std::int64_t ToUnixTime(Time time) {
    return std::chrono::duration_cast<std::chrono::seconds>(time.time_since_epoch()).count();
}
/// Their whole seconds differ by less than `checkRange`.
inline bool EqualsToSeconds(Time a, Time b, float checkRange) {
    return static_cast<float>(std::abs(ToUnixTime(a) - ToUnixTime(b))) < checkRange;
}

} // namespace DatingSim
