#pragma once

#include "game/adventure/core/AdventureSettingsProvider.h"

namespace Adventure {

struct HikeOnIslandSettings : IslandSettings<HikeOnIslandSettings> {
    FIELDS(HikeOnIslandSettings, _enduranceThreshold, _islandExploration, _npcTrustThreshold, _luckOfferIcon,
           _hikesToLuckOffer, _text)
    float _enduranceThreshold = 0; ///< a hike needs and costs it
    float _islandExploration = 0;  ///< what a hike into the open island adds
    float _npcTrustThreshold = 0;
    std::string _luckOfferIcon;
    std::int32_t _hikesToLuckOffer = 0;
    TextResource _text{"adventure/expeditions/HikeOnIsland"};
};

} // namespace Adventure
