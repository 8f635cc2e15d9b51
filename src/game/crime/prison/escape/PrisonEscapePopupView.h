#pragma once

#include "game/crime/prison/escape/EscapeMaze.h"
#include "game/crime/prison/escape/PrisonEscapePopup.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/popups/PopupView.h"

/// One game of the maze: turns, their time, and its outcome. The maze is the canvas of those who move in it: their
/// offsets count from its corner, and the whole of it with its ring is as wide and high as a stage.
class PrisonEscapePopupView : public PopupView<PrisonEscapePopup> {
public:
    PrisonEscapePopupView();

    void Setup(const std::shared_ptr<PrisonEscapePopup>& settings) override;
    void Show() override;
    void Hide(bool) override { PopupView::Hide(false); }

    const EscapeMaze& Maze() const { return _maze; }
    MazeCell PlayerPos() const { return _playerPos; }
    MazeCell PolicemanPos() const { return _policemanPos; }
    int FreeMoves() const { return _playerFreeStartMoves; }
    /// The button for one of `MazeSteps`.
    ui::Button& ButtonFor(MazeCell direction);

private:
    void Init();
    void DrawWalls();
    void TryMovePlayer(MazeCell direction);
    void AfterPlayerMove();
    void PolicemanDoMove(int stepsLeft);
    /// True once the game is over.
    bool CheckAll();
    void AwaitPlayer(bool waits);
    ui::Vec PlaceOf(MazeCell cell) const;
    void Glide(ui::Element& who, MazeCell to, std::function<void()> arrived);

    ui::Element _root{this, "root"};
    ui::Text _title{this, "title"}, _rules{this, "rules"}, _status{this, "status"};
    /// A hexadecimal digit for each cell within the ring, a bit for the wall on each side in the order of `MazeSteps`;
    /// "/" between the rows.
    ui::Text _walls{this, "walls"};
    ui::Text _freeMoves{this, "freeMoves"}, _allFreeMoves{this, "allFreeMoves"};
    ui::Element _exit{this, "exit"}, _prisoner{this, "prisoner"}, _guard{this, "guard"}, _near{this, "near"};
    PersonIcon _face{this, "face"};
    ui::Button _left{this, "left"}, _up{this, "up"}, _down{this, "down"}, _right{this, "right"};

    std::shared_ptr<PrisonEscapePopup> _settings;
    EscapeMaze _maze;
    MazeCell _playerPos, _policemanPos;
    int _playerFreeStartMoves = 0;
};
