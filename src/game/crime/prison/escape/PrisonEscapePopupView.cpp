/*
 * Plays the maze as a chain of turns in which each animation's end starts the next stage. A click
 * goes to `TryMovePlayer`, which locks the buttons and moves the prisoner; `AfterPlayerMove` then
 * either gives the turn back or lets the guard walk by `PolicemanDoMove`. `CheckAll` runs after
 * every finished step and ends the chain by calling one of the popup's actions. The positions are
 * changed before the glide begins, so the cells, not the pictures, hold the state of the game.
 */
#include "game/crime/prison/escape/PrisonEscapePopupView.h"

#include "engine/ui/Stage.h"
#include "game/core/Choice.h"
#include "game/crime/prison/escape/EscapeMazeSettings.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/Person.h"
#include "game/ui/popups/ShowPopup.h"

REGISTER_POPUP_VIEW(PrisonEscapePopupView);

namespace {
// Must keep the order of `MazeSteps`: the names serve as text keys and as animation names, and
// `ButtonFor` and the wall digits count on the same places.
constexpr std::array<const char*, MazeSteps.size()> MazeStepNames{"left", "up", "down", "right"};

std::size_t PlaceOfStep(MazeCell direction) {
    return static_cast<std::size_t>(std::ranges::find(MazeSteps, direction) - MazeSteps.begin());
}
} // namespace

PrisonEscapePopupView::PrisonEscapePopupView() : _maze(EscapeMazeSettings::Get().RandomMaze()) {
    _root.Scale = 0;
    IgnoreDismissKey = true;
}

void PrisonEscapePopupView::Setup(const std::shared_ptr<PrisonEscapePopup>& settings) {
    PopupView::Setup(settings);
    // With the dismiss key off as well, the game ends by `Win` or `Caught`.
    // `PrisonEscape::EnterMaze` waits for one of them and would go on waiting if the popup were
    // closed in another way.
    IgnoreCloseByDarkBack = true;
    _settings = settings;
    _title = LocalizationProvider::GetRandom(settings->Text, "title");
    _rules = LocalizationProvider::GetRandom(settings->Text, "rules");
    _face.Initialize(settings->Prisoner);
    for (MazeCell step : MazeSteps) {
        ui::Button& button = ButtonFor(step);
        button.Label = LocalizationProvider::GetRandom(settings->Text, MazeStepNames[PlaceOfStep(step)]);
        button.OnClick = [this, step] { TryMovePlayer(step); };
    }
    DrawWalls();
    // Comes last, because it reads `_settings` and draws places and texts from it.
    Init();
}

void PrisonEscapePopupView::Show() {
    Active = true;
    DoResultPopupAnimation({&_title, &_rules}, _root, PopupSoundType::Open);
}

ui::Button& PrisonEscapePopupView::ButtonFor(MazeCell direction) {
    return *std::array{&_left, &_up, &_down, &_right}.at(PlaceOfStep(direction));
}

void PrisonEscapePopupView::DrawWalls() {
    std::string walls;
    for (MazeCell cell : _maze.InnerCells()) {
        // Inner cells begin at X 1, since the ring takes column 0; a new row is thus known by its
        // first cell.
        if (cell.X == 1 && !walls.empty()) walls += '/';
        unsigned sides = 0;
        for (MazeCell step : MazeSteps)
            if (!_maze.CanRunOnCell(cell, step)) sides |= 1u << PlaceOfStep(step);
        walls += "0123456789abcdef"[sides];
    }
    _walls = walls;
    _exit.Offset = PlaceOf(_maze.GetExitPos());
}

void PrisonEscapePopupView::Init() {
    auto starts = _maze.PrisonerStarts();
    _playerPos = Extensions::GetRandomElement(starts);
    auto others = _maze.InnerCells();
    // Keeps the guard from starting on the prisoner's cell, which would be a capture before the
    // first move.
    std::erase(others, _playerPos);
    _policemanPos = Extensions::GetRandomElement(others);
    _prisoner.Offset = PlaceOf(_playerPos);
    _guard.Offset = PlaceOf(_policemanPos);
    _playerFreeStartMoves =
        EscapeMazeSettings::Get().GetFirstMovesCount(_settings->IsTeenPrison, _settings->SecurityLevel);
    _allFreeMoves = std::to_string(_playerFreeStartMoves);
    // Cleared first, so that a guard who starts close by counts as a new approach in `AwaitPlayer`
    // and frightens the prisoner.
    _near.Active = false;
    AwaitPlayer(true);
}

void PrisonEscapePopupView::AwaitPlayer(bool waits) {
    for (MazeCell step : MazeSteps) ButtonFor(step).Interactable = waits;
    if (!waits) return;
    _freeMoves = std::to_string(_playerFreeStartMoves);
    _status = LocalizationProvider::GetRandom(_settings->Text, _playerFreeStartMoves > 0 ? "dozing" : "awake");
    // Counts steps as if there were no walls: one for the prisoner and the most that the guard can
    // take in a turn. From (1, 1) to (3, 2) it is 2 + 1 = 3.
    bool near = std::abs(_playerPos.X - _policemanPos.X) + std::abs(_playerPos.Y - _policemanPos.Y) <=
                EscapeMaze::PolicemanMaxMoves + 1;
    // Only on the change from far to near, so the emotion is not applied again on each turn that
    // the guard stays close.
    if (near && !_near.Active && _settings->Prisoner) _settings->Prisoner->ApplyEmotion(Emotion::Anxiety);
    _near.Active = near;
}

void PrisonEscapePopupView::TryMovePlayer(MazeCell direction) {
    // A blocked move costs no turn: the animation plays, the buttons stay on and no free move is
    // spent.
    if (!_maze.CanRunOnCell(_playerPos, direction)) return _prisoner.Play(MazeStepNames[PlaceOfStep(direction)]);
    // Locked before the glide, or a second click could start another move while the first is still
    // under way.
    AwaitPlayer(false);
    _playerPos = _playerPos + direction;
    Glide(_prisoner, _playerPos, [this] { AfterPlayerMove(); });
}

void PrisonEscapePopupView::AfterPlayerMove() {
    if (CheckAll()) return;
    // With 2 free moves, the first two leave 1 and then 0, and the guard answers the third.
    if (_playerFreeStartMoves < 1) return PolicemanDoMove(EscapeMaze::PolicemanMaxMoves);
    --_playerFreeStartMoves;
    AwaitPlayer(true);
}

void PrisonEscapePopupView::PolicemanDoMove(int stepsLeft) {
    // Each step is sought anew from where the guard now stands. With no steps left none is sought,
    // and the turn returns to the player.
    auto step = stepsLeft > 0 ? _maze.GuardStep(_policemanPos, _playerPos) : std::nullopt;
    if (!step) { // what stopped this step stops the next one too
        if (stepsLeft > 0) _guard.Play("puzzled");
        return AwaitPlayer(true);
    }
    _policemanPos = _policemanPos + *step;
    Glide(_guard, _policemanPos, [this, stepsLeft] {
        if (!CheckAll()) PolicemanDoMove(stepsLeft - 1);
    });
}

bool PrisonEscapePopupView::CheckAll() {
    // The exit is looked at first, so a prisoner who reaches it wins even if the guard stands
    // there.
    bool out = _playerPos == _maze.GetExitPos();
    if (!out && _playerPos != _policemanPos) return false;
    // An action that was not set is skipped, but the game still counts as over and no further turn
    // begins.
    if (const auto& outcome = out ? _settings->Win : _settings->Caught) outcome();
    return true;
}

ui::Vec PrisonEscapePopupView::PlaceOf(MazeCell cell) const {
    // The ring is part of the count: with 10 columns, a cell with X 5 lies at half the stage's
    // width.
    return {ui::Stage::Width * static_cast<float>(cell.X) / static_cast<float>(_maze.Columns()),
            ui::Stage::Height * static_cast<float>(cell.Y) / static_cast<float>(_maze.Rows())};
}

void PrisonEscapePopupView::Glide(ui::Element& who, MazeCell to, std::function<void()> arrived) {
    who.MoveTo(PlaceOf(to), EscapeMazeSettings::Get().PeoplesMoveTime).OnDone(std::move(arrived));
}
