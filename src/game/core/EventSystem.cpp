/*
 * Keeps a list of subscriptions per message type and calls its handlers in order. Append and
 * Remove swap in a new list while Deliver holds the one it began with, so handlers may subscribe
 * or unsubscribe during a send.
 */
#include "game/core/EventSystem.h"

#include <algorithm>
#include <string>

struct EventSystem::Entry {
    std::weak_ptr<void> Life;
    const void* Object;
    // A copy, because the view given to Append points into a parameter of Subscribe.
    std::string Member;
    Call Handle;
};

void EventSystem::Append(std::type_index type, const EventListener& listener, const void* object,
                         std::string_view member, Call call) {
    auto& list = engine::Single<EventSystem>()._events[type];
    auto entries = std::make_shared<std::vector<Entry>>();
    if (list)
        for (const Entry& kept : *list)
            if (!kept.Life.expired()) entries->push_back(kept);
    entries->push_back({listener._life.Watch(), object, std::string(member), std::move(call)});
    list = std::move(entries);
}

void EventSystem::Remove(std::type_index type, const void* object, std::string_view member) {
    auto& list = engine::Single<EventSystem>()._events[type];
    if (!list) return;
    auto entries = std::make_shared<std::vector<Entry>>(*list);
    auto newest = std::find_if(entries->rbegin(), entries->rend(),
                               [&](const Entry& entry) { return entry.Object == object && entry.Member == member; });
    if (newest == entries->rend()) return;
    // base() points one place past the entry found, hence the step on.
    entries->erase(std::next(newest).base());
    list = std::move(entries);
}

void EventSystem::Deliver(std::type_index type, const void* message) {
    const auto& events = engine::Single<EventSystem>()._events;
    auto found = events.find(type);
    if (found == events.end() || !found->second) return;
    auto now = found->second; // who subscribes during this send waits for the next one
    for (const Entry& entry : *now)
        if (!entry.Life.expired()) entry.Handle(message);
}
