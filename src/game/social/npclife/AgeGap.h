#pragma once

#include "game/model/person/Person.h"

/// Whether one of these two would think of love by themselves: not of somebody who could be their child. Whom the
/// player courts is the player's own affair.
inline bool AreOfAnAge(const Person& one, const Person& other) {
    const auto [younger, older] = std::minmax({one.AgeInYears(), other.AgeInYears()});
    return younger >= older / 2 + 7;
}
