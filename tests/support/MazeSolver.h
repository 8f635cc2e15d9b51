#pragma once

#include "game/crime/prison/escape/EscapeMaze.h"

/// Plays a sound maze from every start, by the game's own rules.
class MazeSolver {
public:
    explicit MazeSolver(EscapeMaze maze);

    /// The first step of a shortest way out, as if there were no guard; none where there is no way.
    std::optional<MazeCell> ShortestStep(MazeCell prisoner) const;
    /// The first step of a way that wins; none where every way loses.
    std::optional<MazeCell> WinningStep(MazeCell prisoner, MazeCell guard, int freeMoves) const;

    struct Odds {
        int Starts = 0, Winnable = 0, WonByShortestWay = 0;
    };
    Odds OddsWith(int freeMoves) const;

private:
    std::size_t Place(MazeCell cell) const { return static_cast<std::size_t>(cell.Y * _maze.Columns() + cell.X); }
    std::size_t State(MazeCell prisoner, MazeCell guard) const { return Place(prisoner) * _cells + Place(guard); }
    void MeasureWays();
    void FindWins();
    /// Where the guard stands after his turn.
    MazeCell Chase(MazeCell guard, MazeCell prisoner) const;
    bool ShortestWayWins(MazeCell prisoner, MazeCell guard, int freeMoves) const;

    EscapeMaze _maze;
    std::size_t _cells;
    std::vector<std::optional<MazeCell>> _shortest; // by place
    std::vector<std::optional<MazeCell>> _winning;  // by state, with the guard awake
};
