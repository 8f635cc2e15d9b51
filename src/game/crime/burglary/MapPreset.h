#pragma once

#include "engine/Reflect.h"

#include <string>
#include <vector>

/// The pieces of a game of hide and seek in a house. Nothing opens it: a burglary is decided by a roll.
namespace Systems::Activities::Burglary {

/// The first cell of a plan is (1, 1); x counts its columns and y its rows.
struct Tile {
    float X = 0, Y = 0;
    auto operator<=>(const Tile&) const = default;
};

/// These run along the other axis than the exits of a plan.
namespace DirectionUtil {
inline constexpr Tile Up{-1, 0}, Down{1, 0}, Right{0, -1}, Left{0, 1}, No{0, 0};
inline std::vector<Tile> All() { return {Up, Down, Right, Left}; }
} // namespace DirectionUtil

struct NpcPreset {
    Tile Tyle, Direction;
    bool operator==(const NpcPreset&) const = default;
};

/// One house, in the order in which its plan is read.
struct MapPreset {
    static constexpr Tile Nowhere{-1, -1};
    /// The plan, and a ring around it for the exit.
    static constexpr int Size = 13;

    std::vector<Tile> Floors, Walls;
    std::vector<NpcPreset> Npc;
    std::vector<Tile> Loot, RichLoot;
    Tile Pacman = Nowhere, Exit = Nowhere;
};

/// A plan is `{"Items": [...]}` with 11 rows of 11 cells:
///
///     " " floor    # wall    + loot    $ rich loot    @ the burglar
///     ^ v > <  a resident who faces that way
///     u d l r  floor, with the exit above it, below it, to its left or to its right
struct JsonMapPresetFactory {
    FIELDS(JsonMapPresetFactory, _jsonMap, _enableParseDebug)
    std::string _jsonMap; ///< its file in the content
    /// Insists on one burglar and one exit.
    bool _enableParseDebug = false;

    /// Reads the file anew. Both throw when the plan cannot be read.
    MapPreset Preset() const;
    MapPreset Read(std::string_view text) const;
};

} // namespace Systems::Activities::Burglary
