/*
 * Holds handlers weakly, so a subscription ends when its last owner lets go; expired entries stay
 * listed until the next Add.
 */
#include "engine/Signal.h"

namespace engine {

Subscription Handlers::Add(Subscription handler) {
    std::erase_if(_handlers, [](const std::weak_ptr<void>& known) { return known.expired(); });
    _handlers.push_back(handler);
    return handler;
}

void Handlers::CallAll(void (*call)(void* handler, void* arguments), void* arguments) const {
    if (_handlers.size() == 1) {
        if (auto handler = _handlers.front().lock()) call(handler.get(), arguments);
        return;
    }
    // Walks a copy, since a handler may subscribe others and reallocate the list.
    for (const auto& known : std::vector(_handlers))
        if (auto handler = known.lock()) call(handler.get(), arguments);
}

} // namespace engine
