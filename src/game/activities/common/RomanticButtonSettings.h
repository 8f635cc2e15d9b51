#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"

/// The door to the outings for two.
struct RomanticButtonSettings : Settings::Base {
    FIELDS(RomanticButtonSettings, ActivityIcon, _text)
    ui::Sprite ActivityIcon = "🌹";
    LocalizedText _text{"activities/RomanticButton"};
};
