/*
 * Picks a playable maze and looks up the guard's delay, while Check reports each maze that
 * RandomMaze would pass over.
 */
#include "game/crime/prison/escape/EscapeMazeSettings.h"

#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"

REGISTER_SETTINGS(EscapeMazeSettings);
REGISTER_CONTENT_CHECK(EscapeMazeSettings);

EscapeMaze EscapeMazeSettings::RandomMaze() const {
    // The mazes are parsed and tested anew on each call, so faulty ones drop out of the draw even
    // if the content check was ignored.
    std::vector<EscapeMaze> sound;
    for (const SerializeMap& map : _maps)
        if (EscapeMaze maze(map); maze.Fault().empty()) sound.push_back(std::move(maze));
    if (sound.empty()) throw std::logic_error("there is no maze to escape through");
    return Extensions::GetRandomElement(sound);
}

int EscapeMazeSettings::GetFirstMovesCount(bool isTeenPrison, SecurityLevel level) const {
    if (isTeenPrison) return TeenPrisonFirstMoves;
    auto row = std::ranges::find(PrisonTypeFirstMoves, level, &PrisonTypeFirstMovesClass::SecurityLevel);
    // A level without a row gives no head start.
    return row == PrisonTypeFirstMoves.end() ? 0 : row->MovesCount;
}

void EscapeMazeSettings::Check(ContentFaults& faults) const {
    faults.Require(!_maps.empty(), "_maps", "there is none");
    // Mazes are counted from 1 in the report.
    for (std::size_t place = 0; place < _maps.size(); ++place)
        if (std::string fault = EscapeMaze(_maps[place]).Fault(); !fault.empty())
            faults.Add("_maps", "maze " + std::to_string(place + 1) + " is " + fault);
}
