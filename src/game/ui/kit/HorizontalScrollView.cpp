/*
 * Keeps a page number and moves the content towards it. Arrows and swipes turn by one page, a slow
 * drag goes to the nearest, and all of them end in GoTo, which limits the page, refreshes the
 * arrows and tells the listeners. There must be at least one page, or the limits would cross.
 */
#include "game/ui/kit/HorizontalScrollView.h"

#include "engine/Runtime.h"
#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"

#include <algorithm>
#include <cmath>

using engine::Clock;
using engine::Single;

HorizontalScrollView::HorizontalScrollView(ui::Element* parent, std::string name, int pages)
    : Element(parent, std::move(name)), _countChild(pages) {
    _leftButton.Label = LocalizationProvider::GetRandom("previous");
    _rightButton.Label = LocalizationProvider::GetRandom("next");
    _leftButton.OnClick = [this] { OnClickLeft(); };
    _rightButton.OnClick = [this] { OnClickRight(); };
    _touch.OnBegin = [this](ui::Vec place) { PointerDown(place); };
    _touch.OnDrag = [this](ui::Vec place) { PointerMove(place); };
    _touch.OnEnd = [this](ui::Vec place) { PointerUp(place); };
    UpdateButton();
}

void HorizontalScrollView::UpdateButton() {
    _leftButton.Active = _leftButton.Interactable = _currentPos > 0 || _onLeftButtonOverpressed;
    _rightButton.Active = _rightButton.Interactable = _currentPos < _countChild - 1;
}

void HorizontalScrollView::SetLeftButtonOverpressed(std::function<void()> action) {
    _onLeftButtonOverpressed = std::move(action);
    UpdateButton();
}

void HorizontalScrollView::OnClickLeft() {
    if (_currentPos == 0 && _onLeftButtonOverpressed) _onLeftButtonOverpressed();
    Turn(-1);
}

void HorizontalScrollView::Turn(int pages) { GoTo(_currentPos + pages); }

void HorizontalScrollView::GoTo(int page) {
    _currentPos = std::clamp(page, 0, _countChild - 1);
    UpdateButton();
    // A scroll that is still running reads the page anew each frame and bends to the new target by
    // itself, so a second one is not started.
    if (_autoScroll.Done()) _autoScroll = Start(AutoScroll());
    ValueChanged(_currentPos);
}

void HorizontalScrollView::PointerDown(ui::Vec place) {
    // Otherwise the scroll would pull the content against the finger.
    _autoScroll.Stop();
    _startTime = Single<Clock>().Seconds();
    _startPos = place;
    _startOffset = _content.Offset->X;
}

void HorizontalScrollView::PointerMove(ui::Vec place) {
    float end = -ui::Stage::Width * static_cast<float>(_countChild - 1);
    _content.Offset = {std::clamp(_startOffset + place.X - _startPos.X, end, 0.f), 0};
}

void HorizontalScrollView::PointerUp(ui::Vec place) {
    // Offsets are negative to the right: at -1.6 widths the nearest page is 2.
    if (!Swipe(place)) GoTo(static_cast<int>(std::nearbyint(-_content.Offset->X / ui::Stage::Width)));
}

bool HorizontalScrollView::Swipe(ui::Vec place) {
    // Counted from the end to the start, so a finger that moves left gives a positive X and leads
    // to the next page.
    ui::Vec way = _startPos - place;
    if (std::abs(way.X) < std::abs(way.Y) || std::abs(way.X) <= _minDistToSwipe ||
        Single<Clock>().Seconds() - _startTime > _maxTimeToSwipe)
        return false;
    Turn(way.X > 0 ? 1 : -1);
    return true;
}

engine::Routine HorizontalScrollView::AutoScroll() {
    for (;;) {
        float target = -ui::Stage::Width * static_cast<float>(_currentPos);
        // The share of the remaining way for this frame, smoothed below: 0.02 seconds give 0.5,
        // which covers half of it. From 0.04 seconds on the content jumps straight to the page.
        float step = std::clamp(_speed * static_cast<float>(Single<Clock>().Delta()), 0.f, 1.f);
        float x = std::lerp(_content.Offset->X, target, step * step * (3 - 2 * step));
        bool there = std::abs(x - target) <= 0.01f;
        _content.Offset = {there ? target : x, 0};
        if (there) co_return;
        co_await engine::NextFrame();
    }
}
