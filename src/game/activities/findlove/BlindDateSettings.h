#pragma once

#include "game/core/ContentCheck.h"
#include "game/core/Range.h"

#include <limits>
#include <vector>

struct BlindDateSettings : Settings::Base {
    /// Whom somebody of this age meets.
    struct AgeDependency {
        FIELDS(AgeDependency, CharacterAge, NpcAge)
        Range CharacterAge, NpcAge;
    };
    static constexpr int Oldest = std::numeric_limits<std::int32_t>::max();

    FIELDS(BlindDateSettings, Age, AgeDispersion, AgeDependencies, CountPerIteration)
    std::int32_t Age = 18;
    std::int32_t AgeDispersion = 10; ///< at most so many years between the two
    std::vector<AgeDependency> AgeDependencies{{{18, Oldest}, {18, Oldest}}};
    std::int32_t CountPerIteration = 10;

    /// Of a date for somebody of this age: the same, where no row says otherwise.
    int DrawAge(int characterAge) const;
    void Check(ContentFaults& faults) const;
};
