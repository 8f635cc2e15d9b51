#pragma once

#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/core/Range.h"

#include <cmath>

/// The tables in the settings of activities: how a row is found, and what the content test asks of them.
namespace Tables {

/// A draw that equals the chance counts.
inline bool Happens(float percent) { return RollPercent() <= percent; }
/// How many visits a limit of so many allows: 2.5 allows three.
inline int Allowed(float limit) { return static_cast<int>(std::ceil(limit)); }

/// The first row of this kind; none where the table lacks one.
template<class Row, class Kind> const Row* Find(const std::vector<Row>& rows, Kind Row::*kindOf, Kind kind) {
    auto found = std::ranges::find(rows, kind, kindOf);
    return found == rows.end() ? nullptr : &*found;
}
/// The first row whose band holds the value.
template<class Row> const Row* Holding(const std::vector<Row>& rows, FloatRange Row::*band, float value) {
    auto found = std::ranges::find_if(rows, [&](const Row& row) { return (row.*band).Contains(value); });
    return found == rows.end() ? nullptr : &*found;
}
/// From the range of the visit that has so many before it in its year; the last one serves all later visits.
inline float DrawFor(const std::vector<FloatRange>& ranges, int earlierVisits) {
    return ranges.empty() ? 0
                          : ranges[std::min(static_cast<std::size_t>(earlierVisits), ranges.size() - 1)].GetRandom();
}

template<class Row, class Kind>
void RequireEach(ContentFaults& faults, const std::string& field, const std::vector<Row>& rows, Kind Row::*kindOf) {
    for (Kind kind : reflect::ValuesOf<Kind>())
        faults.Require(Find(rows, kindOf, kind), field, "no row for " + reflect::NameOf(kind));
}
/// Every value from 0 to 100 lies in a band.
template<class Row>
void RequireCover(ContentFaults& faults, const std::string& field, std::vector<Row> rows, FloatRange Row::*band) {
    std::ranges::sort(rows, {}, [&](const Row& row) { return (row.*band).Min; });
    float covered = 0;
    for (const Row& row : rows)
        if ((row.*band).Min <= covered) covered = std::max(covered, (row.*band).Max);
    faults.Require(covered >= 100, field, "no row for what lies above " + std::to_string(static_cast<int>(covered)));
}
inline void RequireOneForEachVisit(ContentFaults& faults, const std::string& field,
                                   const std::vector<FloatRange>& ranges, float limit) {
    faults.Require(std::ssize(ranges) >= Allowed(limit), field, "fewer ranges than visits in a year");
}
/// Of whoever is made for an activity that is only for adults.
void RequireAdultAges(ContentFaults& faults, const std::string& field, const std::vector<Range>& bands);

} // namespace Tables
