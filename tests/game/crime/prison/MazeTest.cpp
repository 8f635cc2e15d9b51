/*
 * Tests the prison escape from the bare maze up to the popup a player uses. The first tests check
 * the guard's rule, let a solver play the configured mazes, and look for faults in broken ones.
 * The fixture then opens the real popup from a sentence of eight years and plays one escape to a
 * win and one to a capture.
 */
#include "game/core/ContentCheck.h"
#include "game/crime/prison/Inmate.h"
#include "game/crime/prison/escape/EscapeMazeSettings.h"
#include "game/crime/prison/escape/PrisonEscapePopupView.h"
#include "support/MazeSolver.h"

using namespace Components;

namespace {

// clang-format off
const SerializeMap SmallYard{{"##.#v.#v.#v.XX.##",
                              "#>.  . |.  .  .#<",
                              "#>.__.  .| .  .#<",
                              "#>.  .  .  .  .#<",
                              "##.#^.#^.#^.#^.##"}};
// clang-format on

TEST(PrisonMaze, TheGuardGoesSidewaysFirstAndNeverRoundAWall) {
    struct Case {
        MazeCell Guard, Prisoner;
        std::optional<MazeCell> Step;
    };
    // Cells are {column, row}, with rows growing downwards. The first guard could go up or right
    // and goes right. The second has a wall on the right and goes down. The next three are blocked
    // on the straight line and stay, as does a guard already on the prisoner's cell.
    const Case cases[] = {{{1, 3}, {4, 1}, MazeCell{1, 0}},
                          {{2, 1}, {4, 3}, MazeCell{0, 1}},
                          {{2, 1}, {4, 1}, {}},
                          {{3, 2}, {1, 2}, {}},
                          {{1, 3}, {1, 1}, {}},
                          {{2, 2}, {2, 2}, {}}};
    for (const Case& one : cases)
        EXPECT_EQ(EscapeMaze(SmallYard).GuardStep(one.Guard, one.Prisoner), one.Step) << &one - cases;
}

TEST(PrisonMaze, EveryStartOfEveryMazeCanBeWonButNotByJustRunning) {
    engine::Runtime fresh;
    for (const SerializeMap& map : EscapeMazeSettings::Get()._maps) {
        SCOPED_TRACE(testing::PrintToString(map.Walls));
        MazeSolver solver{EscapeMaze(map)};
        for (int freeMoves = 3; freeMoves <= 6; ++freeMoves) {
            auto odds = solver.OddsWith(freeMoves);
            EXPECT_EQ(odds.Winnable, odds.Starts) << freeMoves;
            // The shortest way is judged only with three free moves, the tightest case: of 100
            // starts it may win at most 54.
            EXPECT_TRUE(freeMoves > 3 || odds.WonByShortestWay < 0.55 * odds.Starts) << odds.WonByShortestWay;
        }
    }
    // Without free moves some starts in the small yard are lost, so the equality above is a real
    // result.
    auto small = MazeSolver(EscapeMaze(SmallYard)).OddsWith(0);
    EXPECT_LT(small.Winnable, small.Starts) << "the solver can say no";
}

TEST(PrisonMaze, ABrokenOneIsNamedAndNeverChosen) {
    engine::Runtime fresh;
    EscapeMazeSettings settings;
    // Three copies get one fault each: a row that is too short, a gap in the left border, and no
    // XX. The fourth stays whole and is the one RandomMaze has to return. The messages count from
    // 1.
    settings._maps.assign(4, SmallYard);
    settings._maps[0].Walls[2] = "#>.  .#<";
    settings._maps[1].Walls[3] = "  .  .  .  .  .#<";
    settings._maps[2].Walls[0] = "##.#v.#v.#v.#v.##";
    EXPECT_EQ(
        ContentFaults::Of(settings, "EscapeMazeSettings"),
        (std::vector<std::string>{"EscapeMaze.json: _maps: maze 1 is ragged", "EscapeMaze.json: _maps: maze 2 is open",
                                  "EscapeMaze.json: _maps: maze 3 is without an exit"}));
    for (int draw = 0; draw < 20; ++draw) EXPECT_EQ(settings.RandomMaze().Fault(), "");
}

struct PrisonEscapeTest : Inmate {
    // Null when another popup or none is open, which is how the tests see that the maze has ended.
    static PrisonEscapePopupView* Maze() { return dynamic_cast<PrisonEscapePopupView*>(CurrentPopup()); }
    PrisonEscapeTest() {
        Sentence(8);
        SetExactly(My(ParameterType::Happiness), 50);
    }
    void Enter() {
        ASSERT_TRUE(Tap(Nav::PrisonEscape));
        Answer();
        ASSERT_TRUE(Maze()) << Game.Standing();
    }
    void Step(MazeCell direction) {
        EXPECT_TRUE(Maze()->ButtonFor(direction).Press());
        // The walk has to finish before the next press is accepted.
        Wait();
    }
};

TEST_F(PrisonEscapeTest, WhoOutwitsTheGuardIsOutAndWanted) {
    Enter();
    Game.Press("dismiss");
    EventSystem::Send<Messages::DarkBack_Click>();
    Wait();
    ASSERT_TRUE(Maze()) << "only an outcome ends it";
    EXPECT_EQ(Maze()->FreeMoves(), 4);
    MazeSolver solver(Maze()->Maze());
    for (int moves = 0; Maze() && moves < 200; ++moves)
        Step(solver.WinningStep(Maze()->PlayerPos(), Maze()->PolicemanPos(), Maze()->FreeMoves()).value());
    EXPECT_TRUE(Tells("crime/PrisonEscape", "success_text"));
    EXPECT_FALSE(Me->IsPrisoner());
    // The whole sentence is still open, as no time was served.
    EXPECT_EQ(MyEntity.At<EscapeeComponent>().YearsLeft, 8);
    // 50 + 35.
    EXPECT_FLOAT_EQ(My(ParameterType::Happiness).Value(), 85);
    Answer();
    EXPECT_TRUE(IsOver());
}

TEST_F(PrisonEscapeTest, WhoIsCaughtStaysLongerAndHasHadTheirTry) {
    auto& mazes = SettingsProvider::Get<EscapeMazeSettings>();
    // A single corridor of four cells with the exit at its right end, so the guard stands between
    // the prisoner and the way out.
    mazes._maps = {{{"##.#v.#v.#v.#v.##", "#>.  .  .  .  .XX", "##.#^.#^.#^.#^.##"}}};
    mazes.PrisonTypeFirstMoves = {{SecurityLevel::Medium, 1}};
    ASSERT_TRUE(Tap(Nav::PrisonEscape));
    DrawsAre(0.99f); // I stand in the second cell, the guard in the last
    Answer();
    ASSERT_TRUE(Maze());
    Step({0, -1});
    EXPECT_EQ(Maze()->FreeMoves(), 1) << "a bump is no move";
    // Pressed directly and not through Step, because the second press has to come while the first
    // move is still under way.
    ASSERT_TRUE(Maze()->ButtonFor({-1, 0}).Press());
    EXPECT_FALSE(Maze()->ButtonFor({1, 0}).Press()) << "one step at a time";
    Wait();
    // That move used up the one free move, so the guard has not moved yet; the next one lets him
    // catch the prisoner.
    EXPECT_EQ(Maze()->PolicemanPos(), (MazeCell{4, 1}));
    Step({1, 0});
    ASSERT_FALSE(Maze());
    // 8 + 3 years, and happiness falls from 50 by 7.5.
    EXPECT_EQ(Cell().SentenceTerm(), WorldDate::FromYears(11));
    EXPECT_FLOAT_EQ(My(ParameterType::Happiness).Value(), 42.5f);
    Answer();
    ASSERT_TRUE(Tap(Nav::PrisonEscape));
    EXPECT_TRUE(Tells("crime/PrisonEscape", "toomuch"));
}

} // namespace
