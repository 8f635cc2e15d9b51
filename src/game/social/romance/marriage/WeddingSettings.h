#pragma once

#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/social/communication/ReactionPools.h"

struct WeddingSettings : Settings::Base {
    FIELDS(WeddingSettings, _weddingAge, _weddingPriceValue, _relationInc, _happinessInc, _stressDec, _reactionsPool,
           _text)
    std::int32_t _weddingAge = 21;          ///< of both, before the other one asks for the wedding
    std::int32_t _weddingPriceValue = 1000; ///< has to be there; it is not taken
    FloatRange _relationInc{10, 25};
    float _happinessInc = 15, _stressDec = 5;
    ReactionPool _reactionsPool{"loving"};
    LocalizedText _text{"social/romance/Wedding"};
};
