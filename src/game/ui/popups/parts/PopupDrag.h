#pragma once

#include "game/core/SettingsProvider.h"
#include "game/ui/popups/PopupViewBase.h"

struct PopupDragSettings : Settings::Base {
    FIELDS(PopupDragSettings, _maxOverDrag, speed, _maxTimeToSwipe, _minDistToSwipe, _minInertia, percentBound,
           percentToClosePopup)
    float _maxOverDrag = 300;         ///< how far up a popup can be pulled
    float speed = 20;                 ///< of springing back
    float _maxTimeToSwipe = 0.2f;     ///< seconds; what takes longer is a pull, not a flick
    float _minDistToSwipe = 150;      ///< less is neither
    float _minInertia = 35;           ///< speed of flying away after a flick
    float percentBound = 0.1f;        ///< share of the way that is left when it counts as gone
    float percentToClosePopup = 0.6f; ///< share of half a screen that a pull must cover
};

/// Lets the player close a popup by swiping it down. Part of the popup's view, which passes its frames on.
class PopupDrag : public ui::DragArea, public EventListener {
public:
    PopupDrag(ui::View* popup, std::string name);

    /// Takes the place of `Popup_Close`; told whether the popup has slid away already.
    std::function<void(bool)> OnClose;
    void Update();

private:
    void StartDrag() { _dragEnable = true; }
    void DisableDrag() { _dragEnable = false; }
    void EndDrag(float place);
    void Close(bool slidAway);

    ui::View& _popup;
    float _startDragY = 0, _startPointer = 0;
    double _startTime = 0;
    bool _dragEnable = false, _nowDrag = false, _isClosing = false;
};
