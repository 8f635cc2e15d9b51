#pragma once

#include "engine/ui/Controls.h"

/// Two ways back without a button: the device's back key, and a quick swipe from the left edge. A scene adds one below
/// its popups; the key counts once a press, however long it is held.
class MoveBack : public ui::View {
public:
    MoveBack();

    float ThresholdDistance = 100;
    float DistanceFromLeftBorder = 75;
    double ThresholdTime = 0.3;

private:
    /// An open popup has the key for itself, and so has the screen of a new life, which no list leads to.
    void OnUpdate() override;

    ui::Button _backKey{this, "key"};
    ui::DragArea _swipe{this, "swipe"};
    ui::Vec _startPos;
    double _startTime = 0;
};
