/*
 * Moves a popup with the pointer and decides on release whether it closes or springs back. The
 * callbacks note the drag and set the offset, EndDrag judges distance and time, and Update, which
 * the owner must call each frame, carries out the springing back or the flight after a flick.
 * Dragging waits for PopupAnimationComplete, and PopupHide turns it off again.
 */
#include "game/ui/popups/parts/PopupDrag.h"

#include "engine/time/Clock.h"
#include "engine/ui/Stage.h"

#include <algorithm>
#include <cmath>

REGISTER_SETTINGS(PopupDragSettings);

namespace {
const PopupDragSettings& Tuning() { return SettingsProvider::Get<PopupDragSettings>(); }

float SmoothStep(float from, float to, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return from + (to - from) * (3 * t * t - 2 * t * t * t);
}
} // namespace

PopupDrag::PopupDrag(ui::View* popup, std::string name) : DragArea(popup, std::move(name)), _popup(*popup) {
    EventSystem::Subscribe<Messages::PopupAnimationComplete>(this, &PopupDrag::StartDrag);
    EventSystem::Subscribe<Messages::PopupHide>(this, &PopupDrag::DisableDrag);
    OnBegin = [this](ui::Vec place) {
        if (!_dragEnable) return;
        _nowDrag = true;
        _startTime = engine::Single<engine::Clock>().Seconds();
        _startDragY = _popup.Offset->Y;
        _startPointer = place.Y;
    };
    OnDrag = [this](ui::Vec place) {
        if (_dragEnable && _nowDrag)
            _popup.Offset = {0, std::max(_startDragY + place.Y - _startPointer, -Tuning()._maxOverDrag)};
    };
    OnEnd = [this](ui::Vec place) {
        if (_dragEnable && std::exchange(_nowDrag, false)) EndDrag(place.Y);
    };
}

void PopupDrag::EndDrag(float place) {
    float down = place - _startPointer;
    if (down <= Tuning()._minDistToSwipe) return;
    // A flick only sets the flag, and Update slides the popup out before it closes. A slower pull
    // closes at once if it covers, by default, 0.5 * 0.6 = 0.3 of the stage height.
    if (engine::Single<engine::Clock>().Seconds() - _startTime <= static_cast<double>(Tuning()._maxTimeToSwipe))
        _isClosing = true;
    else if (down >= ui::Stage::Height / 2 * Tuning().percentToClosePopup)
        Close(false);
}

void PopupDrag::Close(bool slidAway) {
    if (OnClose)
        OnClose(slidAway);
    else
        EventSystem::Send(Messages::Popup_Close(slidAway));
}

void PopupDrag::Update() {
    if (!_dragEnable || _nowDrag || !Interactable) return;
    float y = _popup.Offset->Y, seconds = static_cast<float>(engine::Single<engine::Clock>().Delta());
    if (!_isClosing) {
        // With the default speed and a frame of 0.02 seconds, t is 0.4 and the step covers 0.352
        // of the way back. Below half a unit the offset snaps to 0 instead of creeping on.
        _popup.Offset = {0, std::abs(y) < 0.5f ? 0 : SmoothStep(y, 0, seconds * Tuning().speed)};
    } else if (ui::Stage::Height - y > ui::Stage::Height * Tuning().percentBound) {
        _popup.Offset = {0, SmoothStep(y, ui::Stage::Height, seconds * Tuning()._minInertia)};
    } else {
        Close(true);
    }
}
