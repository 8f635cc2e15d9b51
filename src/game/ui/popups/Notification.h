#pragma once

#include "game/core/Chance.h"
#include "game/ui/popups/PopupQueueManager.h"

/// News that must not be lost behind other popups: it gets a queue of its own.
inline void QueueAsNotification(ShowPopup popup) {
    PopupQueueManager& queues = PopupQueueManager::Instance();
    std::string id = Chance().Guid();
    queues.CreateQueueIfNotExist(id, PopupQueueOrder::Notification);
    queues.AddPopup(id, std::move(popup));
    queues.MarkAsComplete(id);
}
