#pragma once

#include "game/core/SettingsProvider.h"

#include <string>
#include <vector>

struct KidsSettings : Settings::Base {
    FIELDS(KidsSettings, _changeLastNameChance, KidTexts)
    float _changeLastNameChance = 50; ///< percent: that a grown child keeps its name when the character takes another
    /// What small children say, whatever they are asked.
    std::vector<std::string> KidTexts{"kid_text_1", "kid_text_2", "kid_text_3"};

    std::string GetKidText() const;
};
