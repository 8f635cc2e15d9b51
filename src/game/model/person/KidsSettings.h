#pragma once

#include "game/core/SettingsProvider.h"

#include <string>
#include <vector>

/// What small children say, whatever they are asked.
struct KidsSettings : Settings::Base {
    FIELDS(KidsSettings, KidTexts)
    std::vector<std::string> KidTexts{"kid_text_1", "kid_text_2", "kid_text_3"};

    std::string GetKidText() const;
};
