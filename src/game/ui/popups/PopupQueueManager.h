#pragma once

#include "engine/Reflect.h"
#include "game/ui/popups/ShowPopup.h"

#include <deque>
#include <functional>
#include <string>
#include <vector>

/// Lower ones are served first.
ENUM(PopupQueueOrder, RateUs = -6, Tutorial, Start, LifeEvent, Notification, Story, Default, NpcEvent, Judicial)

/// Popups that follow one another.
class PopupQueue {
public:
    PopupQueue(std::string id, int order) : Id(std::move(id)), Order(order) {}

    const std::string Id;
    const int Order;
    /// True once its owner has added everything.
    bool IsComplete = false;

    void Add(ShowPopup popup) { _sortedPopups.push_back(std::move(popup)); }
    /// Right behind the one on the screen.
    void AddNext(ShowPopup popup);
    const ShowPopup* First() const { return _sortedPopups.empty() ? nullptr : &_sortedPopups.front(); }
    bool RemoveFirst();
    bool IsEmpty() const { return _sortedPopups.empty(); }
    bool HasPopupOfType(std::type_index record) const;

private:
    std::deque<ShowPopup> _sortedPopups;
};

/// Decides which popup comes next. A feature that raises several popups, or wants its place among others, keeps a
/// queue:
///
///     queues.CreateQueueIfNotExist(id, PopupQueueOrder::LifeEvent);
///     queues.AddPopup(id, ShowPopup(record));
///     queues.MarkAsComplete(id);
///
/// One queue is current until it is complete and empty; no other one cuts in. A queue that nobody completes holds up
/// all the others for good.
class PopupQueueManager {
public:
    static PopupQueueManager& Instance() { return engine::Single<PopupQueueManager>(); }

    void CreateQueueIfNotExist(const std::string& queueId, PopupQueueOrder order = PopupQueueOrder::Default);
    void AddPopup(const std::string& queueId, ShowPopup popup);
    void AddNext(const std::string& queueId, ShowPopup popup);
    void MarkAsComplete(const std::string& queueId);
    void MarkAsCompleteCurrentPopup();
    /// Completes a queue that may have no popup left whose hiding would let the others on. True when it held them up.
    bool Finish(const std::string& queueId);
    /// It exists, and more may come.
    bool IsOpen(const std::string& queueId) const;

    bool HasCurrent() const { return _current != nullptr; }
    const std::string& CurrentQueueId() const { return _current->Id; }
    bool CurrentQueueIsFinished() const { return _current->IsComplete && _current->IsEmpty(); }
    /// The popup to show; none when there is none.
    const ShowPopup* FirstPopup() const { return _current ? _current->First() : nullptr; }
    bool RemoveCurrentPopup() { return _current && _current->RemoveFirst(); }
    /// No queue exists at all.
    bool QueueIsEmpty() const;
    template<class Record> bool HasPopupOfType() const { return HasPopupOfType(typeid(Record)); }
    bool HasPopupOfType(std::type_index record) const;

    void SetUpdateRequired() { _updateRequired = true; }
    /// True keeps the popup waiting. Only the first popup of a queue is asked for.
    void SetupBlockingCondition(std::function<bool(const ShowPopup&)> condition) {
        _blockingCondition = std::move(condition);
    }
    /// Chooses the current queue, when something asked for it.
    void Update();
    /// Drops all queues but these. The current one stays until it is finished.
    void ClearQueues(const std::vector<std::string>& excludeIds);
    void Clear();

private:
    std::shared_ptr<PopupQueue> Find(const std::string& id) const;
    void Remove(const std::shared_ptr<PopupQueue>& queue);

    std::vector<std::shared_ptr<PopupQueue>> _popupQueues; ///< of equal order, the older one is served first
    std::shared_ptr<PopupQueue> _current;
    bool _updateRequired = false;
    std::function<bool(const ShowPopup&)> _blockingCondition;
};
