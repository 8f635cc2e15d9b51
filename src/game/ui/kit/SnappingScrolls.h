#pragma once

#include "engine/Signal.h"
#include "engine/ui/Controls.h"

#include <optional>

/// Pages as wide as the canvas, with a dot for each in "indicators". A drag of a sixth of a page turns it; "content" is
/// moved. No screen uses it yet.
class ScrollRectGallery : public ui::Element {
public:
    ScrollRectGallery(ui::Element* parent, std::string name, int pages);
    int Page() const { return _page; }

private:
    void OnEndDrag(ui::Vec place);
    void ShowPage(int page);

    ui::Element _content{this, "content"};
    ui::DragArea _touch{this, "touch"};
    ui::Element _indicatorsParent{this, "indicators"};
    std::vector<ui::Image*> _indicators; ///< named by their numbers, from "0"
    engine::Motion _snap;
    int _page = 0;
    float _pressedAt = 0, _startOffset = 0;
};

struct ScrollViewSelectorItem {
    /// Along the way of the scroll, in canvas units.
    float Size = 0;
    std::function<void()> OnFocused, OnUnfocused, OnActivated, OnDeactivated;
};

/// A row or column that is dragged past a mark: the item at the mark has the focus, and is selected when the finger
/// lets go. "content" is moved until the middle of that item lies at the mark. No screen uses it yet.
class ScrollViewSelector : public ui::Element {
public:
    ScrollViewSelector(ui::Element* parent, std::string name, bool horizontal);
    /// Selects the first.
    void LoadItemsData(std::vector<ScrollViewSelectorItem> items);
    void SelectItem(std::size_t item);
    void FocusItem(std::size_t item);

private:
    float Along(ui::Vec place) const { return _horizontal ? place.X : place.Y; }
    ui::Vec Place(float along) const { return _horizontal ? ui::Vec{along, 0} : ui::Vec{0, along}; }
    float MiddleOf(std::size_t item) const { return _starts[item] + _items[item].Size / 2; }
    void OnDrag(ui::Vec place);

    const bool _horizontal;
    ui::Element _content{this, "content"};
    ui::DragArea _touch{this, "touch"};
    std::vector<ScrollViewSelectorItem> _items;
    std::vector<float> _starts;
    std::optional<std::size_t> _selectedItem, _focusedItem;
    engine::Motion _rest;
    float _grip = 0; ///< from the finger to the content
};
