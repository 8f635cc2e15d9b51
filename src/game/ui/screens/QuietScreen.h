#pragma once

#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"

namespace ScreenUtils {

/// Nothing is asked, nothing waits to be asked, and no screen is changing. For what can wait until all is told.
inline bool IsQuiet() {
    return PopupQueueManager::Instance().QueueIsEmpty() && !PopupViewManager::Instance().HasOpened() &&
           !ScreenManager::Instance().IsBlockerActive();
}

} // namespace ScreenUtils
