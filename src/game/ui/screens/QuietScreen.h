#pragma once

#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"

namespace ScreenUtils {

/// Nothing is asked or waits to be asked, and no screen is changing. In the frame in which a year begins its news are
/// still to come.
inline bool IsQuiet() {
    return PopupQueueManager::Instance().QueueIsEmpty() && !PopupViewManager::Instance().HasOpened() &&
           !ScreenManager::Instance().IsBlockerActive();
}

} // namespace ScreenUtils
