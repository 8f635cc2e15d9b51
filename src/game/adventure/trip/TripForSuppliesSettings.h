#pragma once

#include "game/adventure/core/AdventureSettingsProvider.h"

namespace Adventure {

struct TripForSuppliesSettings : IslandSettings<TripForSuppliesSettings> {
    FIELDS(TripForSuppliesSettings, _enduranceThreshold, _npcTrustThreshold, _tripsToAdsCount, _gemOptionPrice, _text)
    float _enduranceThreshold = 0; ///< a trip needs and costs it, and the day's video gives it
    float _npcTrustThreshold = 0;
    /// So many paid options cost gems, then one a video.
    std::int32_t _tripsToAdsCount = 4;
    std::int32_t _gemOptionPrice = 10;
    TextResource _text{"adventure/expeditions/TripForSupplies"};
};

} // namespace Adventure
