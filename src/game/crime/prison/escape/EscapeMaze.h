#pragma once

#include "engine/Reflect.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A place in a maze, or the way from one to its neighbour. Rows count from the top.
struct MazeCell {
    int X = 0, Y = 0;
    bool operator==(const MazeCell&) const = default;
    MazeCell operator+(MazeCell step) const { return {X + step.X, Y + step.Y}; }
};
/// Left, up, down, right.
inline constexpr std::array<MazeCell, 4> MazeSteps{{{-1, 0}, {0, -1}, {0, 1}, {1, 0}}};

/// A maze as it is written: rows of two-letter codes between full stops. "__", "| ", " |", "|_", "_|" and "||" have the
/// walls that they look like; "#^", "#v", "#<" and "#>" are the ring around it, with a wall where they point; "XX" is
/// the exit. `tools/mazes` makes new ones.
struct SerializeMap {
    FIELDS(SerializeMap, Walls)
    std::vector<std::string> Walls;
};

/// The rules of the chase, without time or chance.
class EscapeMaze {
public:
    static constexpr int PolicemanMaxMoves = 2;
    static constexpr int PlayerMinDistanceForExit = 3;

    explicit EscapeMaze(const SerializeMap& map);

    /// Why nobody can play it; empty for a sound one. All else is only for those.
    std::string Fault() const;

    /// With the ring.
    int Columns() const { return _codes.empty() ? 0 : static_cast<int>(_codes.front().size()); }
    int Rows() const { return static_cast<int>(_codes.size()); }
    MazeCell GetExitPos() const { return _exit.value_or(MazeCell{}); }
    bool CanRunOnCell(MazeCell position, MazeCell direction) const;
    /// All within the ring, row by row. The guard starts on any of them.
    std::vector<MazeCell> InnerCells() const;
    std::vector<MazeCell> PrisonerStarts() const;
    /// Sideways first, and only ever towards the prisoner. None for a step that is lost.
    std::optional<MazeCell> GuardStep(MazeCell guard, MazeCell prisoner) const;

private:
    bool IsInner(MazeCell cell) const {
        return cell.X > 0 && cell.Y > 0 && cell.X < Columns() - 1 && cell.Y < Rows() - 1;
    }
    bool HasWall(MazeCell cell, MazeCell side) const;

    std::vector<std::vector<std::string>> _codes;
    std::optional<MazeCell> _exit;
};
