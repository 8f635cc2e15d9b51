#pragma once

#include "game/model/WorldDate.h"

#include <optional>
#include <vector>

/// One romantic date.
struct Date {
    FIELDS(Date, Index, IsSuccessful)
    std::int32_t Index = 0; ///< the place that was chosen
    bool IsSuccessful = false;
};

/// How far the player's character has come with somebody: flirting, asking out, dating.
struct FlirtProgress {
    FIELDS(FlirtProgress, PersistenceSum, Count, FlirtResult, LastFlirtWorldDate, FlirtResultWorldDate, CompletedDates,
           Dates, AskOutResult, HaveSex)
    std::int32_t PersistenceSum = 0;
    std::int32_t Count = 0;
    std::int32_t FlirtResult = 0; ///< 1 won, -1 lost, 0 open
    std::optional<WorldDate> LastFlirtWorldDate;
    WorldDate FlirtResultWorldDate;
    std::vector<Date> CompletedDates;
    std::vector<Date> Dates;
    std::int32_t AskOutResult = 0; ///< this year: 1 accepted, -1 refused, 0 not asked
    bool HaveSex = false;

    /// Starts over; what happened in bed stays known.
    void Reset() {
        bool haveSex = HaveSex;
        *this = {};
        HaveSex = haveSex;
    }
};
