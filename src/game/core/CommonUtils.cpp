/*
 * Reports handled errors as an analytics event and sorts values from 0 to 1 into four levels.
 */
#include "game/core/CommonUtils.h"

#include "game/core/AnalyticsManager.h"

#include <cmath>
#include <stdexcept>

namespace CommonUtils {

void SendHandledError(const std::string& message) {
    SendHandledError({{reflect::NameOf(EventsData::Message), message}});
}

void SendHandledError(const std::map<std::string, std::string>& parameters) {
    AnalyticsManager::Instance().SendCustomEvent(GameEvents::HandleError,
                                                 AnalyticsManager::Parameters(parameters.begin(), parameters.end()));
}

Level4 NormalizedValueToLevel4(float value) {
    // NaN would pass the range test below, since both comparisons are false for it.
    if (std::isnan(value)) throw std::logic_error("a value that is not a number has no level");
    if (value < 0 || value > 1) throw std::invalid_argument("only values from 0 to 1 have a level");
    // 0.5 gives 2; 1 would give 4 and is capped at 3.
    return static_cast<Level4>(std::min(static_cast<int>(value * 4), 3));
}

} // namespace CommonUtils
