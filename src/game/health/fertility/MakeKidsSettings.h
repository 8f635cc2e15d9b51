#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/social/communication/ReactionPools.h"

class Person;

struct MakeKidsSettings : Settings::Base {
    FIELDS(MakeKidsSettings, _ageMax, _countFertilityTest, _icon, _pregnancyIcon, _doubleChance, _tripleChance,
           _quadripleChance, _reactionsPool, _text)
    std::int32_t _ageMax = 50;            ///< from it on a woman conceives only with a clinic's help
    std::int32_t _countFertilityTest = 3; ///< findings of low fertility before a doctor says that it will not be
    ui::Sprite _icon{"🍂"}, _pregnancyIcon{"🍼"};
    /// Upper ends of one draw from 0 to 100.
    float _doubleChance = 7, _tripleChance = 0.7f, _quadripleChance = 0.3f;
    ReactionPool _reactionsPool{"loving"};
    LocalizedText _text{"social/MakeKids"};

    static bool IsTooLateFor(const Person& mother);
};
