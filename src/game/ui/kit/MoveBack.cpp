/*
 * Turns the back key and a swipe from the left edge into one step back. The swipe is judged only
 * when the finger lifts, by its start, way and time.
 */
#include "game/ui/kit/MoveBack.h"

#include "engine/time/Clock.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupViewManager.h"

#include <cmath>

MoveBack::MoveBack() {
    _backKey.Sound = "none";
    _backKey.OnClick = [] { Vitora::Model::Instance().SwipeBack(); };
    _swipe.OnBegin = [this](ui::Vec place) {
        _startPos = place;
        _startTime = engine::Single<engine::Clock>().RealSeconds();
    };
    _swipe.OnEnd = [this](ui::Vec place) {
        ui::Vec way = place - _startPos;
        // By default it starts at X 75 or less and goes at least 100 to the right, more across
        // than up or down.
        if (_startPos.X <= DistanceFromLeftBorder && way.X >= ThresholdDistance && way.X > std::abs(way.Y) &&
            engine::Single<engine::Clock>().RealSeconds() - _startTime <= ThresholdTime)
            Vitora::Model::Instance().SwipeBack();
    };
}

void MoveBack::OnUpdate() {
    _backKey.Interactable = !PopupViewManager::Instance().HasOpened() && Vitora::Model::Instance().GetCurrentNavPoint();
}
