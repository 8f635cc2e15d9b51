#pragma once

#include "game/adventure/encounter/Encounters.h"
#include "game/core/Choice.h"

#include <functional>

namespace Adventure {

using Result = ResultToChanceDependency;

/// One of the encounters that fit, each as likely as the other; none when none does.
template<class Settings, class Fits> const Settings* AnyThat(const std::vector<Settings>& all, Fits fits) {
    std::vector<const Settings*> fitting;
    for (const Settings& settings : all)
        if (fits(settings)) fitting.push_back(&settings);
    return fitting.empty() ? nullptr : Extensions::GetRandomElement(fitting);
}

/// Those that find all that they would take away.
Results AvailableOf(Results results);

/// As hikes choose: the best with luck, else by the width of the ranges.
std::optional<Result> Weigh(const Results& results, bool luck);

/// As trips and nights choose: the first whose range holds a roll. A roll that hits nothing is repeated, but not for
/// ever: then the first result counts. None only without any.
std::optional<Result> RollInto(const Results& results, FloatRange rolls = {0, 100});

} // namespace Adventure
