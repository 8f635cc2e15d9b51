#pragma once

#include "engine/Signal.h"
#include "engine/ui/Controls.h"

/// Pages side by side, one of which is shown. Arrows, a swipe or a slow drag lead to the next one. Each page is as wide
/// as the canvas; "content" is moved.
class HorizontalScrollView : public ui::Element {
public:
    HorizontalScrollView(ui::Element* parent, std::string name, int pages);

    void OnClickLeft();
    /// Keeps the left arrow on the first page, where it does this.
    void SetLeftButtonOverpressed(std::function<void()> action);
    void OnClickRight() { Turn(1); }

    /// The page that is shown now. Also told when an arrow or a drag ends where it began.
    engine::Signal<int> ValueChanged;

private:
    void Turn(int pages);
    void PointerDown(ui::Vec place);
    void PointerMove(ui::Vec place);
    void PointerUp(ui::Vec place);
    bool Swipe(ui::Vec place);
    void GoTo(int page);
    void UpdateButton();
    engine::Routine AutoScroll();

    const int _countChild;
    const float _speed = 25;
    const double _maxTimeToSwipe = 0.2;
    const float _minDistToSwipe = 50;

    ui::Element _content{this, "content"};
    ui::DragArea _touch{this, "touch"};
    ui::Button _leftButton{this, "left"}, _rightButton{this, "right"};
    int _currentPos = 0;
    double _startTime = 0;
    ui::Vec _startPos;
    float _startOffset = 0;
    engine::Routine _autoScroll;
    std::function<void()> _onLeftButtonOverpressed;
};
