/*
 * Turns the text of a plan into tiles. Read parses the JSON and walks its cells row by row,
 * handing each to AddCell, which sorts the tile into the lists of one MapPreset; Preset does the
 * same with the text of the factory's content file. With _enableParseDebug set, a second burglar
 * or exit throws in AddCell, and a missing one throws after the walk.
 */
#include "game/crime/burglary/MapPreset.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Runtime.h"

#include <map>

namespace Systems::Activities::Burglary {

namespace {

// 13 - 2 = 11 cells a side, which gives the 121 Items that Read asks for.
constexpr std::size_t PlanSide = MapPreset::Size - 2;

std::runtime_error WrongCount(const std::string& found) {
    return std::runtime_error("UNVALID MAP PARSE, FOUND " + found + " POSITIONS, PLEASE CHECK MAP PRESET");
}

void AddCell(MapPreset& plan, const std::string& symbol, Tile tile, bool checks) {
    using namespace DirectionUtil;
    static const std::map<std::string, Tile> residents{{"^", Up}, {"v", Down}, {">", Right}, {"<", Left}};
    static const std::map<std::string, Tile> exits{{"u", {0, -1}}, {"d", {0, 1}}, {"l", {-1, 0}}, {"r", {1, 0}}};

    if (symbol == "#") return plan.Walls.push_back(tile);
    // The exit lies one tile beyond the lettered cell: "u" at (3, 1) puts it at (3, 0), on the
    // ring around the plan. Both tiles become floor, else the exit could not be walked on.
    if (auto exit = exits.find(symbol); exit != exits.end()) {
        if (checks && plan.Exit != MapPreset::Nowhere) throw WrongCount("2 EXIT");
        plan.Exit = {tile.X + exit->second.X, tile.Y + exit->second.Y};
        return void(plan.Floors.insert(plan.Floors.end(), {tile, plan.Exit}));
    }
    if (symbol == "@") {
        if (checks && plan.Pacman != MapPreset::Nowhere) throw WrongCount("2 PLAYER");
        plan.Pacman = tile;
    } else if (symbol == "+") {
        plan.Loot.push_back(tile);
    } else if (symbol == "$") {
        plan.RichLoot.push_back(tile);
    } else if (residents.contains(symbol)) {
        plan.Npc.push_back({tile, residents.at(symbol)});
    } else if (symbol != " ") {
        // An unknown symbol leaves its tile out of both Floors and Walls, so nobody can walk
        // there.
        return;
    }
    plan.Floors.push_back(tile);
}

} // namespace

MapPreset JsonMapPresetFactory::Preset() const { return Read(engine::Single<engine::Content>().Read(_jsonMap)); }

MapPreset JsonMapPresetFactory::Read(std::string_view text) const {
    json::Value file = json::Parse(text, _jsonMap);
    const json::Value* cells = file.Find("Items");
    // A shorter list would be indexed past its end below. Items beyond the first 121 are ignored.
    if (!cells || cells->What != json::Value::Kind::List || cells->Items.size() < PlanSide * PlanSide)
        throw std::runtime_error("a plan needs 121 Items");

    MapPreset plan;
    for (std::size_t row = 0; row < PlanSide; ++row)
        for (std::size_t column = 0; column < PlanSide; ++column)
            AddCell(plan, cells->Items[row * PlanSide + column].Text,
                    {static_cast<float>(column + 1), static_cast<float>(row + 1)}, _enableParseDebug);
    if (_enableParseDebug && plan.Pacman == MapPreset::Nowhere) throw WrongCount("0 PLAYER");
    if (_enableParseDebug && plan.Exit == MapPreset::Nowhere) throw WrongCount("0 EXIT");
    return plan;
}

} // namespace Systems::Activities::Burglary
