/*
 * Builds the picture string of a night: the sprite stored for its configured tone, a space, then
 * the night's own actors, or the actors alone when that tone has no sprite.
 */
#pragma once

#include "game/adventure/encounter/Encounters.h"

namespace Adventure {

struct NightEncounterCommonSettings : IslandSettings<NightEncounterCommonSettings> {
    FIELDS(NightEncounterCommonSettings, _sprites)
    /// The skies.
    std::map<Tone, std::string> _sprites;

    std::string PictureOf(const NightEncounterSettings& night) const {
        auto sky = _sprites.find(night._encounterTone);
        return sky == _sprites.end() ? night._actors : sky->second + " " + night._actors;
    }
};

} // namespace Adventure
