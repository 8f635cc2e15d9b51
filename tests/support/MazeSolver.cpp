/*
 * Works out in advance how a prisoner can leave a maze with a guard in it, and then answers
 * questions from two tables. MeasureWays fills the first, by cell and without the guard; FindWins
 * fills the second, by the cells of both, with the prisoner to move and the guard awake. Moves
 * during which the guard does not act yet are not in the tables: WinningStep searches them one by
 * one and ShortestWayWins plays them out. OddsWith puts both to every pair of different starting
 * cells.
 */
#include "support/MazeSolver.h"

#include <deque>

// The tables are sized from members declared before them, so the order in the class must stay. A
// maze of 5 by 4 has 20 cells and 400 states.
MazeSolver::MazeSolver(EscapeMaze maze)
    : _maze(std::move(maze)),
      _cells(static_cast<std::size_t>(_maze.Columns() * _maze.Rows())),
      _shortest(_cells),
      _winning(_cells * _cells) {
    MeasureWays();
    FindWins();
}

// Spreads from the exit in widening rings, so the first step noted for a cell belongs to a
// shortest way and is never replaced. Cells without a way keep an empty entry.
void MazeSolver::MeasureWays() {
    auto inner = _maze.InnerCells();
    for (std::deque reached{_maze.GetExitPos()}; !reached.empty(); reached.pop_front())
        for (MazeCell cell : inner)
            for (MazeCell step : MazeSteps)
                if (cell + step == reached.front() && !_shortest[Place(cell)] && _maze.CanRunOnCell(cell, step)) {
                    _shortest[Place(cell)] = step;
                    reached.push_back(cell);
                }
}

MazeCell MazeSolver::Chase(MazeCell guard, MazeCell prisoner) const {
    for (int step = 0; step < EscapeMaze::PolicemanMaxMoves; ++step)
        guard = guard + _maze.GuardStep(guard, prisoner).value_or(MazeCell{});
    return guard;
}

/// Backwards from the exit: a state is won once one of its moves leads to one that is.
void MazeSolver::FindWins() {
    struct Move {
        std::size_t From;
        MazeCell Step;
    };
    // For each state, the moves that end in it once the guard has answered. Moves into the exit
    // need no answer and go straight to the wins.
    std::vector<std::vector<Move>> leadingTo(_winning.size());
    std::deque<Move> wins;
    auto inner = _maze.InnerCells();
    for (MazeCell prisoner : inner)
        for (MazeCell step : MazeSteps) {
            if (!_maze.CanRunOnCell(prisoner, step)) continue;
            MazeCell next = prisoner + step;
            for (MazeCell guard : inner) {
                if (guard == prisoner) continue; // caught: nothing leads on from there
                Move move{State(prisoner, guard), step};
                (next == _maze.GetExitPos() ? wins.emplace_back()
                                            : leadingTo[State(next, Chase(guard, next))].emplace_back()) = move;
            }
        }
    for (; !wins.empty(); wins.pop_front()) {
        auto [state, step] = wins.front();
        // Reached before, by a win with no more moves; this also ends the loop where moves run in
        // circles.
        if (_winning[state]) continue;
        _winning[state] = step;
        wins.insert(wins.end(), leadingTo[state].begin(), leadingTo[state].end());
    }
}

std::optional<MazeCell> MazeSolver::ShortestStep(MazeCell prisoner) const { return _shortest[Place(prisoner)]; }

// While free moves remain the guard stays put, so each step is tried in turn with one free move
// less; at 0 the table decides. Stepping onto the guard is ruled out even then.
std::optional<MazeCell> MazeSolver::WinningStep(MazeCell prisoner, MazeCell guard, int freeMoves) const {
    if (freeMoves < 1) return _winning[State(prisoner, guard)];
    for (MazeCell step : MazeSteps) {
        MazeCell next = prisoner + step;
        if (_maze.CanRunOnCell(prisoner, step) && next != guard &&
            (next == _maze.GetExitPos() || WinningStep(next, guard, freeMoves - 1)))
            return step;
    }
    return std::nullopt;
}

bool MazeSolver::ShortestWayWins(MazeCell prisoner, MazeCell guard, int freeMoves) const {
    while (auto step = ShortestStep(prisoner)) {
        prisoner = prisoner + *step;
        if (prisoner == _maze.GetExitPos()) return true;
        // With 2 free moves the guard stands still for the first two steps and answers from the
        // third on.
        if (freeMoves-- < 1) guard = Chase(guard, prisoner);
        if (guard == prisoner) break;
    }
    return false;
}

MazeSolver::Odds MazeSolver::OddsWith(int freeMoves) const {
    Odds odds;
    auto inner = _maze.InnerCells();
    for (MazeCell prisoner : _maze.PrisonerStarts())
        for (MazeCell guard : inner) {
            if (guard == prisoner) continue;
            ++odds.Starts;
            // Both results count as 0 or 1.
            odds.Winnable += WinningStep(prisoner, guard, freeMoves).has_value();
            odds.WonByShortestWay += ShortestWayWins(prisoner, guard, freeMoves);
        }
    return odds;
}
