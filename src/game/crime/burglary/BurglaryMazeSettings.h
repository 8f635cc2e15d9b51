/*
 * Groups the tuning data of a maze game about a burglary: plans, residents, a policeman, loot and
 * sprites are gathered per difficulty under one root settings record. The types hold values and do
 * no work of their own, apart from the two methods declared on the root. Each struct repeats its
 * member names in a FIELDS list, so a renamed member has to change in both places.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/Range.h"
#include "game/crime/burglary/MapPreset.h"

// A declaration is enough here, since Check takes the type by reference.
class ContentFaults;

namespace Systems::Activities::Burglary {

struct NpcSettings {
    FIELDS(NpcSettings, NameKey, SpawnCount, SpeedMultiplierOnStart, SpeedMultiplierOnPlayerDetection, Icon)
    std::string NameKey;
    Range SpawnCount;
    float SpeedMultiplierOnStart = 0, SpeedMultiplierOnPlayerDetection = 0;
    ui::Sprite Icon;
};
// The list names the base as well as the three new members, hence FIELDS_OF instead of FIELDS.
struct PolicemanSettings : NpcSettings {
    FIELDS_OF(PolicemanSettings, NpcSettings, SpawnAfterSeconds, SpawnAfterSecondsRepeat, SpawnChance)
    float SpawnAfterSeconds = 0, SpawnAfterSecondsRepeat = 0, SpawnChance = 0;
};
struct PacmanSettings {
    FIELDS(PacmanSettings, Icon, Speed)
    ui::Sprite Icon;
    float Speed = 0;
};
struct LootSettings {
    FIELDS(LootSettings, Chance, Award, Icon)
    float Chance = 0;
    Range Award;
    ui::Sprite Icon;
};
struct BurglaryVictimSettings {
    FIELDS(BurglaryVictimSettings, VictimNameKey)
    std::string VictimNameKey;
};

struct Difficulty {
    FIELDS(Difficulty, MapPresets, BurglaryVictims, PolicemanSettings, Loot, RichLoot, Npcs, NpcCount, Pacman,
           FloorSprite, WallSprite, ExitSprite)
    std::vector<JsonMapPresetFactory> MapPresets;
    std::vector<BurglaryVictimSettings> BurglaryVictims;
    // The member shares its type's name, so the type needs the Burglary:: qualifier.
    Burglary::PolicemanSettings PolicemanSettings;
    std::vector<LootSettings> Loot, RichLoot;
    std::vector<NpcSettings> Npcs;
    Range NpcCount;
    PacmanSettings Pacman;
    ui::Sprite FloorSprite, WallSprite, ExitSprite;
};

} // namespace Systems::Activities::Burglary

/// No screen uses it yet.
struct BurglaryMazeSettings : Settings::Base {
    FIELDS(BurglaryMazeSettings, Difficulties, VictimsCount, LocalizedText, ActivityIcon)
    std::vector<Systems::Activities::Burglary::Difficulty> Difficulties;
    std::int32_t VictimsCount = 0; ///< to choose from
    ::LocalizedText LocalizedText;
    ui::Sprite ActivityIcon;

    /// Without a file of texts a key stands for itself.
    std::string GetLocalization(std::string_view key) const;
    void Check(ContentFaults& faults) const;
};
