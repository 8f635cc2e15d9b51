#pragma once

#include "game/ui/popups/Popup.h"

/// Presents the gangs to who played before there were any.
struct GangsNewContentPreview : Popup {
    bool IgnorePopupQueueCompletion = false;
    /// The preference that remembers that it was shown.
    std::string PrefsKey;
};
