#pragma once

#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"

class ContentFaults;

/// What a draw between 0 and 1 wins when it falls into this band.
struct LotteryMultiply {
    FIELDS(LotteryMultiply, Diapasone, BaseMoney, IsJackpot)
    FloatRange Diapasone;
    float BaseMoney = 0;
    bool IsJackpot = false; ///< paid exactly; other prizes vary by a fifth
};

/// How wide the jackpot's band is while fewer than so many tickets were bought since the last one.
struct JackpotChances {
    FIELDS(JackpotChances, LotteryCount, JackpotChance, IsJackpot)
    std::int32_t LotteryCount = 0;
    float JackpotChance = 0;
    bool IsJackpot = false;
};

struct LotterySettings : Settings::Base {
    FIELDS(LotterySettings, AdultAge, CountPerYear, Cost, JackpotRange, Multiplier, JackpotChances)
    std::int32_t AdultAge = 18, CountPerYear = 5;
    float Cost = 10;
    FloatRange JackpotRange{100000, 1000000};
    std::vector<LotteryMultiply> Multiplier;
    std::vector<::JackpotChances> JackpotChances;

    void Check(ContentFaults& faults) const;
};

namespace Components {

/// The game was opened from a notice of a win.
struct PushLotteryWinComponent {
    float WinSum = 0;
};

} // namespace Components
