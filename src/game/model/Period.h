#pragma once

#include "game/model/WorldDate.h"

/// From one date to another. What has not ended yet has `WorldDate::MinValue` as its end.
struct Period {
    FIELDS(Period, StartDate, EndDate)
    WorldDate StartDate, EndDate;

    /// A running period lasts until now.
    WorldDate Duration() const;
    bool operator==(const Period&) const = default;
};
