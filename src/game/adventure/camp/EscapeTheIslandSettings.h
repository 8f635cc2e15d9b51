/*
 * Content for the ways off the island: a text resource, three sprites, what a signal and a fire
 * cost, and the campfire stories to draw from. Check reports an empty story list to the content
 * check.
 */
#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/core/ContentCheck.h"

#include <vector>

namespace Adventure {

struct EscapeTheIslandSettings : IslandSettings<EscapeTheIslandSettings> {
    NESTED_ENUM(CampfireStoryType, Ship1, Ship2, Plane1, Plane2)
    FIELDS(EscapeTheIslandSettings, _textEscapeTheIsland, _spriteTransmitter, _spriteHeartOfIsland, _spriteSosSignal,
           _suppliesForSignal, _energyForSignal, _suppliesForFire, _energyForFire, _campfireStoryTypes)
    TextResource _textEscapeTheIsland{"adventure/camp/EscapeTheIsland"};
    ui::Sprite _spriteTransmitter, _spriteHeartOfIsland, _spriteSosSignal;
    // With 2 supplies for a letter, the three letters of SOS come to 6.
    float _suppliesForSignal = 0, _energyForSignal = 0; ///< for each letter
    float _suppliesForFire = 0, _energyForFire = 0;
    std::vector<CampfireStoryType> _campfireStoryTypes; ///< one that is listed twice comes twice as often

    ui::Sprite GetIcon(EscapeTheIslandType way) const;
    void Check(ContentFaults& faults) const {
        // Only emptiness is a fault; a repeated story is a legal way to weight the draw.
        faults.Require(!_campfireStoryTypes.empty(), "_campfireStoryTypes", "is empty");
    }
};

/// "S", "SO", "SOS"; a dash for none.
std::string SignalLevelToString(int signalLevel);

} // namespace Adventure
