/*
 * Turns the written rows into a grid of codes and answers from it who may step where and who may
 * start where. Fault has to be asked first: the other queries index the grid directly and count on
 * even rows and an exit.
 */
#include "game/crime/prison/escape/EscapeMaze.h"

#include <sstream>

EscapeMaze::EscapeMaze(const SerializeMap& map) {
    for (const std::string& row : map.Walls) {
        auto& codes = _codes.emplace_back();
        std::istringstream in(row);
        // The code is appended in the loop's own step, after the test, so size() is still its
        // column: in "#^.XX" the exit is at 1. The first exit found stays.
        for (std::string code; std::getline(in, code, '.'); codes.push_back(code))
            if (code == "XX" && !_exit) _exit = MazeCell{static_cast<int>(codes.size()), Rows() - 1};
    }
}

std::string EscapeMaze::Fault() const {
    for (const auto& row : _codes) {
        if (std::ssize(row) != Columns()) return "ragged";
        for (const std::string& code : row)
            if (code.size() != 2) return "ragged";
    }
    if (!_exit) return "without an exit";
    for (MazeCell cell : InnerCells())
        for (MazeCell step : MazeSteps)
            if (!IsInner(cell + step) && cell + step != *_exit && CanRunOnCell(cell, step)) return "open";
    return PrisonerStarts().empty() || InnerCells().size() < 2 ? "too small" : "";
}

bool EscapeMaze::HasWall(MazeCell cell, MazeCell side) const {
    std::string_view code = _codes.at(static_cast<std::size_t>(cell.Y)).at(static_cast<std::size_t>(cell.X));
    if (side.Y < 0) return code == "#^";
    if (side.Y > 0) return code == "__" || code == "|_" || code == "_|" || code == "#v";
    if (side.X < 0) return code == "| " || code == "|_" || code == "||" || code == "#<";
    return code == " |" || code == "_|" || code == "||" || code == "#>";
}

// A wall written in either of the two cells blocks the way. Both must lie in the grid, or at()
// throws.
bool EscapeMaze::CanRunOnCell(MazeCell position, MazeCell direction) const {
    return !HasWall(position, direction) && !HasWall(position + direction, {-direction.X, -direction.Y});
}

std::vector<MazeCell> EscapeMaze::InnerCells() const {
    std::vector<MazeCell> cells;
    for (int y = 1; y < Rows() - 1; ++y)
        for (int x = 1; x < Columns() - 1; ++x) cells.push_back({x, y});
    return cells;
}

std::vector<MazeCell> EscapeMaze::PrisonerStarts() const {
    auto cells = InnerCells();
    std::erase_if(cells, [exit = GetExitPos()](MazeCell cell) {
        int dx = cell.X - exit.X, dy = cell.Y - exit.Y;
        // Squares are compared to avoid a root: 2 across and 2 down gives 8, below 9, and is too
        // near; 3 straight gives 9 and stays.
        return dx * dx + dy * dy < PlayerMinDistanceForExit * PlayerMinDistanceForExit;
    });
    return cells;
}

std::optional<MazeCell> EscapeMaze::GuardStep(MazeCell guard, MazeCell prisoner) const {
    auto towards = [](int from, int to) { return (to > from) - (to < from); };
    // From (2, 2) towards (4, 1) the guard tries right, then up. An axis already level gives a
    // zero step, which is skipped.
    for (MazeCell step : {MazeCell{towards(guard.X, prisoner.X), 0}, MazeCell{0, towards(guard.Y, prisoner.Y)}})
        if (step != MazeCell{} && CanRunOnCell(guard, step)) return step;
    return std::nullopt;
}
