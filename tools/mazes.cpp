/*
 * Makes one maze by chance and prints it as an entry with a list of wall rows. main draws the exit
 * on the side that was asked for, and Search changes the walls of a Plan until Flaws finds nothing
 * against it. Flaws does not judge the Plan directly: it writes it out, builds an EscapeMaze from
 * that and asks a MazeSolver for the odds. What is printed at the end therefore has the same form
 * as what was judged.
 */
#include "support/MazeSolver.h"

#include <iostream>
#include <random>
#include <utility>

namespace {

constexpr int FewestFreeMoves = 3, MostFreeMoves = 6;
constexpr double EasiestShare = 0.5; ///< of the starts that a shortest way wins, with the fewest free moves

/// For each cell, row by row: a wall on its right, and one below it.
struct Plan {
    int Size = 0;
    MazeCell Exit;
    // Two for each cell, right before below. With Size 5, cell (3, 2) has its own at 14 and 15.
    std::vector<bool> Walls;

    SerializeMap Written() const {
        SerializeMap map;
        for (int y = 0; y <= Size + 1; ++y) {
            std::string& row = map.Walls.emplace_back();
            for (int x = 0; x <= Size + 1; ++x) row += (x > 0 ? "." : "") + CodeAt(x, y);
        }
        return map;
    }
    std::string CodeAt(int x, int y) const {
        bool side = x == 0 || x > Size, end = y == 0 || y > Size;
        if (MazeCell{x, y} == Exit) return "XX";
        // The frame around the cells: corners, and sides whose arrows point into the maze.
        if (side || end) return side && end ? "##" : x == 0 ? "#>" : side ? "#<" : y == 0 ? "#v" : "#^";
        auto place = static_cast<std::size_t>(2 * ((y - 1) * Size + x - 1));
        // In the last column and the last row the frame already stands there, so these flags
        // change nothing.
        bool right = Walls[place] && x < Size, below = Walls[place + 1] && y < Size;
        return right && below ? "_|" : right ? " |" : below ? "__" : "  ";
    }
};

/// 0 for a maze that is fair and not plain.
double Flaws(const Plan& plan) {
    EscapeMaze maze(plan.Written());
    MazeSolver solver(maze);
    auto odds = solver.OddsWith(FewestFreeMoves);
    // With 24 starts, 20 winnable and 15 won by a shortest way, this is 4 + (15 - 12) = 7.
    double flaws = odds.Starts - odds.Winnable + std::max(0.0, odds.WonByShortestWay - EasiestShare * odds.Starts);
    for (MazeCell cell : maze.InnerCells()) flaws += !solver.ShortestStep(cell); // walled in
    // More free moves are tried only when nothing else is wrong, and the first number that fails
    // ends it. Three lost starts then weigh 0.03.
    for (int moves = FewestFreeMoves + 1; moves <= MostFreeMoves && flaws == 0; ++moves)
        flaws = (odds.Starts - solver.OddsWith(moves).Winnable) * 0.01;
    return flaws;
}

/// Moves walls one by one and keeps what makes it no worse. A search that is stuck begins anew.
Plan Search(int size, MazeCell exit, std::mt19937& chance) {
    constexpr int Patience = 3000;
    for (;;) {
        Plan plan{size, exit, std::vector<bool>(static_cast<std::size_t>(2 * size * size))};
        for (auto&& wall : plan.Walls) wall = chance() % 10 < 3;
        double flaws = Flaws(plan);
        for (int tries = 0; tries < Patience && flaws > 0; ++tries) {
            Plan other = plan;
            for (auto changes = 1 + chance() % 2; changes > 0; --changes)
                other.Walls[chance() % other.Walls.size()].flip();
            // Equal is good enough too, so the search can wander on where no single change helps.
            if (double left = Flaws(other); left <= flaws) {
                plan = other;
                flaws = left;
            }
        }
        if (flaws == 0) return plan;
    }
}

} // namespace

int main(int count, char** arguments) {
    int size = count == 4 ? std::atoi(arguments[1]) : 0;
    std::string side = count == 4 ? arguments[2] : "";
    if (size < 5 || size > 9 || (side != "left" && side != "right" && side != "top" && side != "bottom")) {
        std::cerr << "usage: tools/mazes SIZE left|right|top|bottom SEED    (SIZE from 5 to 9)\n";
        return 2;
    }
    std::mt19937 chance(static_cast<unsigned>(std::atoi(arguments[3])));
    int along = 1 + static_cast<int>(chance() % static_cast<unsigned>(size));
    int across = side == "left" || side == "top" ? 0 : size + 1;
    MazeCell exit = side == "left" || side == "right" ? MazeCell{across, along} : MazeCell{along, across};
    // Goes before the first row; exchange leaves a comma for the rows after it, so none trails at
    // the end.
    const char* before = "    {\"Walls\": [\n";
    for (const std::string& row : Search(size, exit, chance).Written().Walls)
        std::cout << std::exchange(before, ",\n") << "      \"" << row << '"';
    std::cout << "]}\n";
}
