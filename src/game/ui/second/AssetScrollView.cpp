/*
 * Spreads entries over pages of a grid laid side by side, and moves between them by drag, swipe or
 * arrow buttons. Pages and dots are added in pairs, so one index serves both lists. Each way of
 * moving ends in Select, which snaps the content to a page and updates the dots.
 */
#include "game/ui/second/AssetScrollView.h"

#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"
#include "game/ui/screens/ListButtons.h"

#include <cmath>

void AssetGridGroup::InstanceButton(const std::shared_ptr<NavigationPoint>& point) {
    _buttons.Add<AssetButtonView>().Initialize(point);
}

AssetScrollView::AssetScrollView() {
    _touch.OnBegin = [this](ui::Vec place) { StartScroll(place); };
    _touch.OnDrag = [this](ui::Vec place) { _content.Offset = {_startOffset + place.X - _startPosition.X, 0}; };
    _touch.OnEnd = [this](ui::Vec place) { EndScroll(place); };
    _previous.OnClick = [this] { Select(_selectedGrid - 1); };
    _next.OnClick = [this] { Select(_selectedGrid + 1); };
    AddPage();
    _assetPages.front()->SetEnabledPage();
}

void AssetScrollView::AddPage() {
    _gridGroups.push_back(&_content.Add<AssetGridGroup>());
    _gridGroups.back()->SetCurrent(_gridGroups.size() == 1);
    _assetPages.push_back(&_dots.Add<AssetPage>());
}

void AssetScrollView::InstanceGridGroups(const NavigationPoints& navigationPoints) {
    for (const auto& point : navigationPoints) {
        // A page is added only when another point needs it, so a full last page brings no empty
        // one after it.
        if (_gridGroups.back()->Count() == AssetGridGroup::GridCapacity) AddPage();
        _gridGroups.back()->InstanceButton(point);
    }
}

void AssetScrollView::StartScroll(ui::Vec place) {
    _snap.Kill();
    _startTime = engine::Single<engine::Clock>().Seconds();
    _startPosition = place;
    _startOffset = _content.Offset->X;
}

int AssetScrollView::Swipe(ui::Vec place) const {
    constexpr float MinDistanceToSwipe = 75, MaxDistanceToSwipe = ui::Stage::Width / 2;
    const ui::Vec way = _startPosition - place;
    const float length = std::abs(way.X);
    const bool quick = engine::Single<engine::Clock>().Seconds() - _startTime <= 0.5;
    // A swipe is quick, rather level than steep, and neither too short nor too long; otherwise the
    // nearest page counts.
    if (!quick || length < std::abs(way.Y) || length <= MinDistanceToSwipe || length > MaxDistanceToSwipe) return 0;
    return way.X > 0 ? 1 : -1;
}

void AssetScrollView::EndScroll(ui::Vec place) {
    // Rounds to the nearest page, with a half going down: 1.5 widths give page 1, 1.6 give page 2.
    const int nearest = static_cast<int>(std::ceil(-_content.Offset->X / ui::Stage::Width - 0.5f));
    const int swipe = Swipe(place);
    Select(swipe != 0 ? _selectedGrid + swipe : nearest);
}

void AssetScrollView::Select(int grid) {
    constexpr double DurationBinding = 0.6;
    grid = std::clamp(grid, 0, static_cast<int>(_gridGroups.size()) - 1);
    _snap.Kill();
    _snap = _content.MoveTo({-ui::Stage::Width * static_cast<float>(grid), 0}, DurationBinding);
    // The slide above starts even for the same page, so a list dragged a little returns to its
    // place; only the dots and grids need no change.
    if (std::exchange(_selectedGrid, grid) == grid) return;
    for (std::size_t i = 0; i < _gridGroups.size(); ++i) {
        const bool selected = i == static_cast<std::size_t>(grid);
        _gridGroups[i]->SetCurrent(selected);
        selected ? _assetPages[i]->SetEnabledPage() : _assetPages[i]->SetDisabledPage();
    }
}
