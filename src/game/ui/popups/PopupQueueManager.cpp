/*
 * Keeps the queues and picks the one whose front popup may be shown. Features create a queue, add
 * to it and complete it; Update then chooses a current queue and holds on to it until it is
 * complete and empty. The list and the current pointer share ownership, so a queue dropped from
 * the list can still be current. Choosing happens only when the update flag is set.
 */
#include "game/ui/popups/PopupQueueManager.h"

#include "engine/Log.h"

#include <algorithm>

void PopupQueue::AddNext(ShowPopup popup) {
    // Index 0 for an empty queue, else 1. With A, B waiting, adding X gives A, X, B; adding Y
    // after that gives A, Y, X, B, so later calls come first.
    _sortedPopups.insert(_sortedPopups.begin() + (_sortedPopups.empty() ? 0 : 1), std::move(popup));
}

bool PopupQueue::RemoveFirst() {
    if (_sortedPopups.empty()) return false;
    _sortedPopups.pop_front();
    return true;
}

bool PopupQueue::HasPopupOfType(std::type_index record) const {
    return std::any_of(_sortedPopups.begin(), _sortedPopups.end(), [&](const ShowPopup& popup) {
        // Entries without a popup are passed over instead of being dereferenced.
        return popup.PopupToShow && popup.PopupToShow->SettingsType() == record;
    });
}

std::shared_ptr<PopupQueue> PopupQueueManager::Find(const std::string& id) const {
    for (const auto& queue : _popupQueues)
        if (queue->Id == id) return queue;
    return nullptr;
}

// Callers pass a pointer of their own, not a reference into the list, because erasing shifts the
// elements it would refer to.
void PopupQueueManager::Remove(const std::shared_ptr<PopupQueue>& queue) { std::erase(_popupQueues, queue); }

void PopupQueueManager::CreateQueueIfNotExist(const std::string& queueId, PopupQueueOrder order) {
    // A queue that already exists keeps its order and its popups; the order given here is then
    // ignored.
    if (queueId.empty() || Find(queueId)) return;
    _popupQueues.push_back(std::make_shared<PopupQueue>(queueId, static_cast<int>(order)));
}

void PopupQueueManager::AddPopup(const std::string& queueId, ShowPopup popup) {
    if (queueId.empty()) return engine::LogError("AddPopup. queueId == null");
    auto queue = Find(queueId);
    if (!queue) return engine::LogError("AddPopup. Not found popup queue with id (" + queueId + ")");
    queue->Add(std::move(popup));
    _updateRequired = true;
}

void PopupQueueManager::AddNext(const std::string& queueId, ShowPopup popup) {
    auto queue = Find(queueId);
    if (!queue) return engine::LogError("AddPopup. Not found popup queue with id (" + queueId + ")");
    queue->AddNext(std::move(popup));
}

void PopupQueueManager::MarkAsComplete(const std::string& queueId) {
    if (queueId.empty()) return engine::LogWarning("Cant mark as complete queue, is null");
    if (auto queue = Find(queueId)) queue->IsComplete = true;
}

void PopupQueueManager::MarkAsCompleteCurrentPopup() {
    if (_current) _current->IsComplete = true;
}

// With popups left it only marks the queue, and hiding the last one lets the others on. An empty
// queue is removed; if it was current, the next is chosen at once and the result is true.
bool PopupQueueManager::Finish(const std::string& queueId) {
    auto queue = Find(queueId);
    if (!queue) return false;
    queue->IsComplete = true;
    if (!queue->IsEmpty()) return false;
    Remove(queue);
    if (queue != _current) return false;
    _current.reset();
    _updateRequired = true;
    Update();
    return true;
}

bool PopupQueueManager::IsOpen(const std::string& queueId) const {
    auto queue = Find(queueId);
    return queue && !queue->IsComplete;
}

bool PopupQueueManager::QueueIsEmpty() const { return _popupQueues.empty(); }

bool PopupQueueManager::HasPopupOfType(std::type_index record) const {
    return std::any_of(_popupQueues.begin(), _popupQueues.end(),
                       [&](const auto& queue) { return queue->HasPopupOfType(record); });
}

void PopupQueueManager::Update() {
    if (!std::exchange(_updateRequired, false)) return;
    if (_current) {
        // A current queue that is empty but not complete stops here, which is how it keeps its
        // place between two popups.
        if (!CurrentQueueIsFinished()) return;
        Remove(std::exchange(_current, nullptr));
    }
    for (const auto& queue : _popupQueues) {
        // Lower order wins and a tie keeps the earlier queue. With Default (0), Notification (-2)
        // and a second Notification in the list, the first Notification is chosen.
        if (_current && _current->Order <= queue->Order) continue;
        const ShowPopup* first = queue->First();
        // A queue that is empty, or whose front popup is blocked, is passed over, so one of higher
        // order may go first.
        if (first && (!_blockingCondition || !_blockingCondition(*first))) _current = queue;
    }
}

void PopupQueueManager::ClearQueues(const std::vector<std::string>& excludeIds) {
    std::erase_if(_popupQueues, [&](const auto& queue) {
        return std::find(excludeIds.begin(), excludeIds.end(), queue->Id) == excludeIds.end();
    });
}

void PopupQueueManager::Clear() {
    ClearQueues({});
    // Needed besides ClearQueues, since this pointer alone would keep the old queue alive and
    // current.
    _current.reset();
}
