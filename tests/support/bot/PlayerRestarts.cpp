// How the bot breaks off in the middle of whatever it does, and what it expects to find afterwards.

#include "engine/ui/Stage.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "game/app/GameScene.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/death/TimeMachine.h"
#include "game/life/main/MainScreenController.h"
#include "game/life/start/StartPopup.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"
#include "support/DatingApp.h"
#include "support/IslandGame.h"
#include "support/bot/Player.h"

namespace bot {

namespace {

constexpr double ReachForTheCross = 0.4; ///< seconds: nobody quits in the frame of a press
constexpr double ShareOfTrips = 0.15;
constexpr int MostTrips = 6; ///< or the life would never end

/// Unwinds the habit, whose references into the game are about to go. No `std::exception`: it is no failure.
struct BreakOff {};

/// An answer has been given, and counts when its reply has been read or at the next start.
bool IsAnAnswerOwed(const Character& me) {
    for (const auto& [id, story] : me.StoriesHistory)
        if (story.WaitingAnswer) return true;
    return false;
}

bool RunHasEnded() {
    return Castaway::Sees<Adventure::EndAdventurePopup>() || Castaway::Sees<Adventure::AdventureDeathPopup>();
}

} // namespace

void Player::Restart() {
    Relaunch();
    ContinueLife();
}

void Player::Relaunch() {
    _trail.push_back("(restart)");
    ++_report.Presses; // which also gives every start its own ids
    engine::Single<ui::Stage>().Quit();
    auto disk = _game->Disk();
    _me.reset();
    _saves.reset();
    _game.reset();
    Start(disk);
    Frame();
    if (!_me) throw std::runtime_error("after a restart nobody is being played");
    Wait(1);
}

/// Left to the habit, the start screen might be answered with another life.
void Player::ContinueLife() {
    if (auto* popup = PopupViewManager::Instance().CurrentPopup(); popup && popup->Shows<StartPopup>())
        Act(popup->FindOf<ActionButtonView>()->Button);
}

void Player::MaybeBreakOff() {
    if (_mayBreakOff && _report.Failures.empty() && Sometimes(_habit.BreaksOff)) throw BreakOff{};
}

bool Player::Undisturbed(const std::function<void()>& play) {
    const auto tastes = std::pair{_habit.Rows, _habit.Answers};
    try {
        _mayBreakOff = _habit.BreaksOff > 0;
        play();
        _mayBreakOff = false;
        return true;
    } catch (const BreakOff&) {
        _mayBreakOff = false;
    }
    std::tie(_habit.Rows, _habit.Answers) = tastes;
    Wait(ReachForTheCross);
    const bool inLife = engine::Single<ui::Stage>().SceneName() == GameScene::Name;
    if (Castaway::OnIsland())
        QuitOnIsland();
    else if (inLife && !_habit.Instead && !_habit.Blind && Sometimes(ShareOfTrips))
        GoBackInTime();
    else if (DatingApp::IsOpen() || (inLife && Vitora::Model::Instance().GetCharacter()))
        QuitInLife();
    return false;
}

void Player::NoteWhatIsSaved() {
    if (engine::Single<ui::Stage>().SceneName() != GameScene::Name) return;
    if (Ledger ledger = Ledger::OfThisMoment(); !ledger.Empty()) {
        _savedYears[WorldDateModule::CurrentDate()] = ledger;
        _lastSaved = std::move(ledger);
    }
}

void Player::Expect(const Ledger& before, const std::string& deed) {
    _report.Reach("break", deed);
    if (const std::string difference = before.DifferenceTo(Ledger::OfThisMoment()); !difference.empty())
        Fail("after " + deed + ", " + difference);
}

void Player::QuitInLife() {
    const bool inApp = DatingApp::IsOpen();
    if (!inApp && IsAnAnswerOwed(Me())) { // it brings what it brings, but only once
        Relaunch();
        if (IsAnAnswerOwed(Me())) Fail("an answer is forgotten over a restart");
        _report.Reach("break", "a restart before the reply of a story");
    }
    const bool dead = IsOver();
    const char* deed = inApp                                      ? "a restart in the dating app"
                       : dead                                     ? "a restart on the last page"
                       : PopupViewManager::Instance().HasOpened() ? "a restart under a popup"
                                                                  : "a restart";
    const Ledger before = inApp ? _lastSaved : Ledger::OfThisMoment();
    Relaunch();
    Expect(before, deed);
    ContinueLife();
    if (!dead) return;
    AnswerAll();
    if (!IsOver()) Fail("a restart raises the dead");
}

void Player::QuitOnIsland() {
    using Adventure::Island;
    if (RunHasEnded()) return; // the habit has yet to see how
    auto comeBack = [this] {
        const Ledger life = _lastSaved;
        Relaunch();
        Expect(life, "a restart away from the life");
        ContinueLife();
        Adventure::FlyToIsland();
        for (int frame = 0; frame < 100 && (!Castaway::OnIsland() || !Island().CastawayEntity()); ++frame) Frame();
        Wait(1);
    };
    // A run that is left in its intro begins anew, and one that is left at night gets its morning, once.
    if (!Island().GetFlags().IntroCompleted) return comeBack();
    if (Island().GetFlags().DayStepOwed) comeBack();
    if (RunHasEnded()) return;
    const Ledger run = Ledger::OfThisMoment();
    comeBack();
    Expect(run, "a restart on the island");
}

bool Player::GoBackInTime() {
    if (_trips >= MostTrips) return false;
    const bool dead = !GoHome();
    if (!_report.Failures.empty()) return false;
    // The button of the last page and the row of the menu open the same popup.
    if (dead)
        EventSystem::Send<Messages::DeathScreen_TimeMachineClick>();
    else
        EventSystem::Send<Messages::MainScreen_TimeMachineClick>();
    Wait(2);
    PopupViewBase* offer = PopupViewManager::Instance().CurrentPopup();
    if (!offer || !offer->Shows<TimeMachinePopup>()) return false;
    offer->Each<ui::Toggle>([this](ui::Toggle& years) {
        if (Sometimes(0.15)) years.Press();
    });
    const WorldDate before = WorldDateModule::CurrentDate();
    const auto saved = _savedYears; // the past is about to be saved anew
    ui::Button& start = offer->FindOf<ActionButtonView>()->Button;
    if (!start.CanPress()) return AnswerAll(), false; // too young to have a past
    ++_trips;
    Act(start);
    Wait(1);
    for (int frame = 0; frame < 100 && Ledger::OfThisMoment().Empty(); ++frame) Frame();
    Wait(1);
    if (WorldDateModule::CurrentDate() >= before)
        Fail("the time machine goes nowhere, " + _game->Standing());
    else
        Expect(saved.at(WorldDateModule::CurrentDate()), dead ? "a trip from the last page" : "a trip to the past");
    return true;
}

} // namespace bot

BOT_SWITCH("restarts", "breaks off at any press to quit and start again, or to go back in time") {
    habit.BreaksOff = 1 / 150.0;
}
