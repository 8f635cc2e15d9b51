#pragma once

#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/second/AssetPage.h"

/// One page of things.
class AssetGridGroup : public ui::View {
public:
    static constexpr std::size_t GridCapacity = 4;

    void InstanceButton(const std::shared_ptr<NavigationPoint>& point);
    std::size_t Count() const { return _buttons.Children().size(); }
    /// The others lie beside the window, and the keys pass them by.
    void SetCurrent(bool current) { _current.Active = current; }

private:
    ui::List _buttons{this, "buttons"};
    ui::Element _current{this, "current"};
};

/// What I own, on pages side by side with a dot for each. A page is as wide as the canvas; "content" is moved.
class AssetScrollView : public ui::View {
public:
    AssetScrollView();
    /// Goes on where the last page has room.
    void InstanceGridGroups(const NavigationPoints& navigationPoints);
    int SelectedGrid() const { return _selectedGrid; }

private:
    void AddPage();
    void StartScroll(ui::Vec place);
    void EndScroll(ui::Vec place);
    /// 1 for the next page, -1 for the one before, 0 for a drag that was no flick.
    int Swipe(ui::Vec place) const;
    void Select(int grid);

    ui::List _content{this, "content"}, _dots{this, "dots"};
    ui::DragArea _touch{this, "touch"};
    /// For keys and wheel.
    ui::Button _previous{this, "previous"}, _next{this, "next"};
    std::vector<AssetGridGroup*> _gridGroups;
    std::vector<AssetPage*> _assetPages;
    engine::Motion _snap;
    int _selectedGrid = 0;
    double _startTime = 0;
    ui::Vec _startPosition;
    float _startOffset = 0;
};
