/*
 * Plays two lives through prison with mouse and keys, from the theft and the trial to release, one
 * of them with work, cellmates and two runs through the maze. Settings are forced first, so that
 * the course does not hang on luck. Popups are answered and the home screen reached before a year
 * is aged, because the next clicks start from there. The helpers use fatal assertions, which leave
 * only the helper itself, so the tests wrap the long ones in ASSERT_NO_FATAL_FAILURE.
 */
#include "game/career/OrganizationComponents.h"
#include "game/core/Chance.h"
#include "game/crime/CrimeSettings.h"
#include "game/crime/DetentionSettings.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/crime/prison/EscapeeSearchSettings.h"
#include "game/crime/prison/Sentence.h"
#include "game/crime/prison/escape/PrisonEscapePopupView.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/crime/prison/situations/PrisonEventSettings.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/MazeSolver.h"
#include "support/window/PlayedWindow.h"

using namespace Components;

namespace {

/// From the shop to the gate, with the mouse and the keys.
struct Jail : PlayedWindow {
    template<class T> static T& Values() { return SettingsProvider::Get<T>(); }
    static Vitora::Model& Game() { return Vitora::Model::Instance(); }
    static Character& Me() { return *Game().GetCharacter(); }
    static ecs::Entity MyEntity() { return Game().GetFirst<CharacterComponent>(); }
    static PopupViewBase* Open() { return PopupViewManager::Instance().CurrentPopup(); }
    static PrisonEscapePopupView* Maze() { return dynamic_cast<PrisonEscapePopupView*>(Open()); }
    // Without an open popup this is false, so it can be asked at any time.
    static bool Reads(const char* words) {
        return Open() && HeadlessGame::WordsOf(*Open()).find(words) != std::string::npos;
    }

    void ChooseFirst() {
        Open()->Each<DropdownWithTitle>([](DropdownWithTitle& list) { list.Dropdown.Choose(0); });
    }
    void AnswerAll() {
        // An answer may open the next popup. The limit of 20 keeps a chain without end from
        // hanging the test.
        for (int popups = 0; Open() && popups < 20; ++popups) {
            ChooseFirst();
            HeadlessGame::AnswerPopup();
            Pass();
        }
    }
    void GoHome() {
        AnswerAll();
        Game().Send(NavigationHome{});
        Pass();
    }
    // With 0 years it only answers what is open and goes home, which the first test makes use of.
    void Serve(int years) {
        for (; years > 0; --years) {
            GoHome();
            ASSERT_TRUE(Life.AgeUp()) << Life.Standing();
            Pass();
        }
        GoHome();
    }

    void Shoplift(int age, int years) {
        Values<CommonSettings>().DisableStories = true;
        // The chances are put outside 0 to 100, so that no roll can turn the story: the theft
        // fails, the police come, and neither bribe nor help gets the thief off.
        Values<PrisonEventsSettings>()._eventChances = -1;
        Values<ShopliftingSettings>().ChanceSuccess = Values<DetentionSettings>().ContributionChance = -1;
        Values<ShopliftingSettings>().ChancePolice = 101;
        Values<DetentionSettings>().BribeChance = -100;
        // Type and icon are kept, while both ranges shrink to a single value, so Shoplift(19, 4)
        // must lead to a sentence of 4 years.
        for (auto& row : Values<CrimeActivitiesSettings>().CrimeActivitiesSettingsList)
            row = {row.CrimeType, row.Icon, {years, years}, {years, years}};
        Life.Live(age);
        GoHome();
        // A new account opened with zeros replaces the old one, so money earned while growing up
        // plays no part.
        MyEntity().Put(Wallet{std::make_shared<BankAccount>(0, 0)});
        Click({"Things to do", "Crime", "Shoplifting"});
        ChooseFirst();
        Click({"Yes", "OK", "Offer money", "Yes", "OK", "Help the police"});
        Key(Qt::Key_Escape);
        ASSERT_TRUE(Reads("The charges")) << Life.Standing();
        ChooseFirst();
        Click({"OK", "Plead guilty"});
        ASSERT_TRUE(Reads("Guilty"));
        Click("OK");
        ASSERT_TRUE(Me().IsPrisoner());
        EXPECT_TRUE(engine::Single<ui::Stage>().Root().FindOf<PersonIcon>()->InPrison)
            << "the face has changed clothes";
        GoHome();
    }

    /// By an arrow, a letter, a button and a swipe, in turn.
    void Step(MazeCell way, int turn) {
        // The position in MazeSteps picks the key or button, so the arrays below must keep its
        // order: left, up, down, right. A step that is not in MazeSteps gives an index past the
        // end, and at() throws.
        auto side = static_cast<std::size_t>(std::ranges::find(MazeSteps, way) - MazeSteps.begin());
        if (turn % 4 == 0) Key(std::array{Qt::Key_Left, Qt::Key_Up, Qt::Key_Down, Qt::Key_Right}.at(side));
        if (turn % 4 == 1) Key(std::array{Qt::Key_A, Qt::Key_W, Qt::Key_S, Qt::Key_D}.at(side));
        if (turn % 4 == 2) Click(std::array{"Left", "Up", "Down", "Right"}.at(side));
        if (turn % 4 == 3) {
            // The swipe starts in the middle of the window and goes 60 pixels along the step, with
            // a move halfway; a step of 1, 0 ends 60 pixels to the right.
            const QPointF from(Window->width() / 2, Window->height() / 2), by(60 * way.X, 60 * way.Y);
            Mouse(*Window, QEvent::MouseButtonPress, from);
            Mouse(*Window, QEvent::MouseMove, from + by / 2);
            Mouse(*Window, QEvent::MouseMove, from + by);
            Mouse(*Window, QEvent::MouseButtonRelease, from + by);
        }
        Pass();
    }
    void RunTheMaze(bool well) {
        Click({"Activities", "Escape", "Yes"});
        // Neither Escape nor a tap near the corner may close the maze, since that would be a way
        // out of the run.
        Key(Qt::Key_Escape);
        Tap(*Window, {10, 10});
        ASSERT_TRUE(Maze());
        // A copy, so that it does not depend on the popup, which is gone once the run is over.
        const EscapeMaze yard = Maze()->Maze();
        const MazeSolver solver(yard);
        for (int turn = 0; Maze() && turn < 300; ++turn) {
            const MazeCell from = Maze()->PlayerPos();
            // value() throws when the solver finds no way to win, so a hopeless yard fails here
            // and not after 300 turns.
            MazeCell way = well ? solver.WinningStep(from, Maze()->PolicemanPos(), Maze()->FreeMoves()).value()
                                : TowardsGuard(yard, from, Maze()->PolicemanPos());
            Step(way, turn);
            // Each input must move the player by exactly one cell. The number in the message tells
            // which kind of input failed: 0 arrow, 1 letter, 2 button, 3 swipe.
            ASSERT_TRUE(!Maze() || Maze()->PlayerPos() == from + way) << turn % 4;
        }
    }
    // Searches in widening rings from the guard; seen is both the queue and the list of visited
    // cells. The step that first reaches the player is turned round: if 1, 0 led to him, he must
    // go -1, 0. The exit is left out, so that he cannot escape by accident. If the guard cannot be
    // reached, at() throws when the queue runs out.
    static MazeCell TowardsGuard(const EscapeMaze& yard, MazeCell from, MazeCell guard) {
        std::vector<MazeCell> seen{guard};
        for (std::size_t next = 0;; ++next)
            for (MazeCell step : MazeSteps) {
                const MazeCell cell = seen.at(next), beside = cell + step;
                if (!yard.CanRunOnCell(cell, step) || beside == yard.GetExitPos()) continue;
                if (beside == from) return {-step.X, -step.Y};
                if (!std::ranges::count(seen, beside)) seen.push_back(beside);
            }
    }
};

TEST_F(Jail, FromTheShopOverTheWallAndOutOfTheGate) {
    ASSERT_NO_FATAL_FAILURE(Shoplift(19, 4));
    Click({"Prison", PrisonOf(Me())->Name(nullptr).c_str()});
    EXPECT_TRUE(Reads("Shoplifting") && Reads("4 years"));
    Click({"OK", "Work in prison"});
    // The job is read from the vacancy in the world, because the test does not fix which one is
    // offered.
    auto job = Game().GetFirst<PrisonVacancyComponent>().At<PrisonVacancyComponent>().PrisonJobType;
    Click({PrisonJobSettings::Get().PrisonJobConfigurationByType(job).Name().c_str(), "OK", "OK"});
    EXPECT_TRUE(MyEntity().Has<PrisonJobComponent>());

    const std::string mate = Cellmates(*Game().World(), Me()).front().At<NpcComponent>().Npc->Nickname;
    for (int year = 0; year < 2; ++year) {
        Click({"Cellmates", mate.c_str(), "Spend time"});
        EXPECT_NE(Me().AgeLog.LastRecord().Text.find(mate), std::string::npos);
        // The first round serves one year and the second none, so the mate is met twice, a year
        // apart, and the first run starts after one year.
        Serve(1 - year);
    }

    ASSERT_NO_FATAL_FAILURE(RunTheMaze(false));
    EXPECT_TRUE(Reads("Caught"));
    Serve(1);
    ASSERT_NO_FATAL_FAILURE(RunTheMaze(true));
    Click("OK");
    ASSERT_TRUE(MyEntity().Has<EscapeeComponent>());

    // The visit to the parent has to end in being found, so the family's share in the search is
    // raised first.
    Values<EscapeeSearchSettings>()._familyBonusChance = 2;
    GoHome();
    Click("People");
    Click({SampleLife::Parent().At<NpcComponent>().Npc->FirstName.c_str(), "Say something nice"});
    ASSERT_TRUE(Reads("Found")) << Life.Standing();
    Click("OK");
    // Asks the sentence for the time left instead of counting from the four years, since two
    // escapes have come in between.
    Serve(PrisonOf(Me())->TimeLeft().TotalYears());
    EXPECT_FALSE(Me().IsPrisoner() || MyEntity().Has<EscapeeComponent>());
    Click("Things to do");
    EXPECT_EQ(Life.Faults(), std::vector<std::string>());
}

// After the year he is sixteen, so he must be back in high school and not simply without an
// occupation.
TEST_F(Jail, AtFifteenItEndsInTheRightSchool) {
    ASSERT_NO_FATAL_FAILURE(Shoplift(15, 1));
    EXPECT_FALSE(PrisonOf(Me())->Configuration.IsForAdults());
    Serve(1);
    auto* school = dynamic_cast<EducationService*>(Me().CurrentOccupation.get());
    ASSERT_TRUE(school);
    EXPECT_EQ(school->Type, EducationType::HighSchool);
}

} // namespace
