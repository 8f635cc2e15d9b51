/*
 * Moves content under a finger and lets it come to rest at a fixed place. In both classes the
 * start of a touch stops the running motion and remembers where content and finger were, a drag
 * sets the offset from that, and the end starts a new motion. The gallery rests on a page, the
 * selector on the middle of the focused item.
 */
#include "game/ui/kit/SnappingScrolls.h"

#include "engine/ui/Stage.h"

#include <algorithm>
#include <cmath>

ScrollRectGallery::ScrollRectGallery(ui::Element* parent, std::string name, int pages)
    : Element(parent, std::move(name)) {
    // ShowPage and the clamp in OnEndDrag both need at least one indicator.
    if (pages < 1) throw std::invalid_argument("Screens.Count == 0.");
    for (int page = 0; page < pages; ++page)
        _indicators.push_back(&_indicatorsParent.Add<ui::Image>(nullptr, std::to_string(page)));
    _touch.OnBegin = [this](ui::Vec place) {
        // Stopped before the offset is read, or the motion would go on moving the content against
        // the finger.
        _snap.Kill();
        _pressedAt = place.X;
        _startOffset = _content.Offset->X;
    };
    _touch.OnDrag = [this](ui::Vec place) { _content.Offset = {_startOffset + place.X - _pressedAt, 0}; };
    _touch.OnEnd = [this](ui::Vec place) { OnEndDrag(place); };
    ShowPage(0);
}

void ScrollRectGallery::OnEndDrag(ui::Vec place) {
    // The swing favours the direction of the drag. From page 0, a pull left by 0.2 of the width
    // gives 0.533 and rounds to page 1; a pull by 0.1 gives 0.433 and stays.
    float swing = _pressedAt >= place.X ? 0.333f : -0.333f;
    auto page = static_cast<int>(std::nearbyint(swing - _content.Offset->X / ui::Stage::Width));
    ShowPage(std::clamp(page, 0, static_cast<int>(_indicators.size()) - 1));
    _snap = _content.MoveTo({-ui::Stage::Width * static_cast<float>(_page), 0}, 0.2);
}

void ScrollRectGallery::ShowPage(int page) {
    _page = page;
    for (ui::Image* indicator : _indicators) indicator->Color = "quiet";
    _indicators[static_cast<std::size_t>(page)]->Color = "plum";
}

namespace {
void TellItem(const std::function<void()>& listener) {
    if (listener) listener();
}
} // namespace

ScrollViewSelector::ScrollViewSelector(ui::Element* parent, std::string name, bool horizontal)
    : Element(parent, std::move(name)), _horizontal(horizontal) {
    _touch.OnBegin = [this](ui::Vec place) {
        _rest.Kill();
        _grip = Along(_content.Offset) - Along(place);
    };
    _touch.OnDrag = [this](ui::Vec place) { OnDrag(place); };
    _touch.OnEnd = [this](ui::Vec) {
        if (_focusedItem) SelectItem(*_focusedItem);
    };
}

void ScrollViewSelector::LoadItemsData(std::vector<ScrollViewSelectorItem> items) {
    _items = std::move(items);
    _selectedItem = _focusedItem = std::nullopt;
    // Holds one entry more than there are items, so that each item also has an end: sizes 10 and
    // 20 give 0, 10, 30.
    _starts = {0};
    for (const ScrollViewSelectorItem& item : _items) _starts.push_back(_starts.back() + item.Size);
    if (!_items.empty()) SelectItem(0);
}

void ScrollViewSelector::SelectItem(std::size_t item) {
    // The item already selected gets no calls, but the motion below still brings it back to the
    // mark. A new one is focused first, then the old is deactivated and the new activated.
    if (item != _selectedItem) {
        FocusItem(item);
        if (auto old = std::exchange(_selectedItem, item)) TellItem(_items[*old].OnDeactivated);
        TellItem(_items[item].OnActivated);
    }
    _rest.Kill();
    _rest = _content.MoveTo(Place(-MiddleOf(item)), 0.3);
}

void ScrollViewSelector::FocusItem(std::size_t item) {
    if (item == _focusedItem) return;
    if (auto old = std::exchange(_focusedItem, item)) TellItem(_items[*old].OnUnfocused);
    TellItem(_items.at(item).OnFocused);
}

/// The focus moves on only when the mark has passed the middle of another item.
void ScrollViewSelector::OnDrag(ui::Vec place) {
    _content.Offset = Place(_grip + Along(place));
    const float mark = -Along(_content.Offset);
    for (std::size_t item = 0; item < _items.size(); ++item) {
        if (item == _focusedItem || mark < _starts[item] || mark > _starts[item + 1]) continue;
        // With sizes 10 and 20 the middles are 5 and 20: the second item takes the focus at 20,
        // the first gets it back at 5. Between them the focus stays, so it doesn't flicker at the
        // border.
        if (item > _focusedItem ? mark >= MiddleOf(item) : mark <= MiddleOf(item)) return FocusItem(item);
    }
}
