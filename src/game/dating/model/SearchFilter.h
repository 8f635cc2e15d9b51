/*
 * Holds the player's search criteria as a plain value with its fields listed for reflection,
 * together with a test for an unset filter, a comparison and a ready starting filter.
 */
#pragma once

#include "game/dating/model/Profile.h"

namespace DatingSim {

/// From `x` to `y`, both included.
struct Span {
    FIELDS(Span, x, y)
    std::int32_t x = 0, y = 0;
    bool operator==(const Span&) const = default;
};

/// Whom the player wants to see.
struct SearchFilter {
    FIELDS(SearchFilter, Sex, AgeRange, IsStrictAge, City, IsPremium, LevelRange)
    DatingSim::Sex Sex = DatingSim::Sex::Any;
    Span AgeRange;
    bool IsStrictAge = false;
    std::string City;
    bool IsPremium = false;
    Span LevelRange;

    // A span left at 0 to 0 counts as unset, so the result of `DefaultFilter`, with ages 18 to 65,
    // is not null.
    bool IsNull() const { return Sex == DatingSim::Sex::Any && AgeRange == Span{} && LevelRange == Span{}; }
    bool AreEquals(const SearchFilter& other) const {
        return Sex == other.Sex && AgeRange == other.AgeRange && IsStrictAge == other.IsStrictAge &&
               City == other.City && LevelRange == other.LevelRange;
    }
};

namespace SearchTools {
inline SearchFilter DefaultFilter() { return {.AgeRange = {18, 65}, .LevelRange = {0, 100}}; }
} // namespace SearchTools

} // namespace DatingSim
