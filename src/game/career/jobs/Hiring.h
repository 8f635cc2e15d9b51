#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/model/occupation/PositionConfiguration.h"
#include "game/model/person/Character.h"
#include "game/model/tracker/Tracker.h"

/// Who has been famous is taken back without questions.
inline bool TakesBack(const PositionConfiguration& position) {
    return position.IsVipCareer() && !position._previousPositionExpRequirements.Requirements.empty();
}

/// Whether an application succeeds today, luck included; `reasons` gets what they say against it.
inline bool WouldHire(const PositionConfiguration& position, const Character& character, Tracker& tracker,
                      std::vector<std::string>& reasons) {
    if (!IsAdult(character)) { // whatever the position or a switch says
        reasons.push_back(CommonText("vacancy_denied_minor"));
        return false;
    }
    return TakesBack(position) ||
           (position.IsSpecialMatch(character, reasons) && position.CheckActivitiesVisits(tracker));
}

/// The same without luck, so that a row of the list does not change from one look to the next.
inline bool IsWithinReach(const PositionConfiguration& position, const Character& character, Tracker& tracker) {
    if (!IsAdult(character)) return false;
    std::vector<std::string> reasons;
    // No luck makes up for a parameter, but a waiver does.
    if (!position._parametersRequirements.IsMatch(character)) return WouldHire(position, character, tracker, reasons);
    return TakesBack(position) || (position.IsDefaultMatch(character) && position.CheckActivitiesVisits(tracker));
}
