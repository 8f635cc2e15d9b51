#pragma once

#include "game/core/Chance.h"
#include "game/ui/popups/PopupQueueManager.h"

/// Gives a popup a queue of its own, and so a place before what merely waits: news must not be lost behind it.
inline void QueueAlone(ShowPopup popup, PopupQueueOrder order = PopupQueueOrder::Notification) {
    PopupQueueManager& queues = PopupQueueManager::Instance();
    std::string id = Chance().Guid();
    queues.CreateQueueIfNotExist(id, order);
    queues.AddPopup(id, std::move(popup));
    queues.MarkAsComplete(id);
}
