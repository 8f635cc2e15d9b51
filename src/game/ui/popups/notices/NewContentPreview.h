#pragma once

#include "game/ui/popups/Popup.h"

/// Base of the popups that present a part of the game to who played before it was there.
struct NewContentPreview : Popup {
    bool IgnorePopupQueueCompletion = false;
    /// The preference that remembers that it was shown.
    std::string PrefsKey;
};
