#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/person/Character.h"
#include "game/model/tracker/Tracker.h"

/// Whether an application would succeed; `reasons` gets what they would say against it.
inline bool WouldHire(const PositionConfiguration& position, const Character& character, Tracker& tracker,
                      std::vector<std::string>& reasons) {
    if (!IsAdult(character)) { // whatever the position or a switch says
        reasons.push_back(CommonText("vacancy_denied_minor"));
        return false;
    }
    bool returning = position.IsVipCareer() && !position._previousPositionExpRequirements.Requirements.empty();
    return returning || (position.IsSpecialMatch(character, reasons) && position.CheckActivitiesVisits(tracker));
}

inline bool WouldHire(const PositionConfiguration& position, const Character& character, Tracker& tracker) {
    std::vector<std::string> reasons;
    return WouldHire(position, character, tracker, reasons);
}
