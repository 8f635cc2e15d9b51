#pragma once

#include "engine/Shared.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// Keeps a handler subscribed. Whoever subscribes holds it as a member: when the owner goes, so does the handler.
using Subscription = std::shared_ptr<void>;

/// What all signals have in common: handlers of a type that only the signal knows.
class Handlers {
public:
    Subscription Add(Subscription handler);
    void CallAll(void (*call)(void* handler, void* arguments), void* arguments) const;
    bool Empty() const { return _handlers.empty(); }

private:
    std::vector<std::weak_ptr<void>> _handlers;
};

/// A notification of one object, called in the order of subscription. For messages to the whole game see EventSystem.
///
///     _health = parameter.OnValueChanged.Subscribe([this](float from, float to) { ... });
///
/// A copy of a signal reaches the same handlers, for as long as they are subscribed.
template<class... Arguments> class Signal {
public:
    using Handler = std::function<void(Arguments...)>;

    [[nodiscard]] Subscription Subscribe(Handler handler) {
        return _handlers.Add(MakeShared<Handler, void>(std::move(handler)));
    }

    /// Handlers that come in meanwhile wait for the next call.
    void operator()(Arguments... arguments) const {
        if (_handlers.Empty()) return;
        auto call = [&](void* handler) { (*static_cast<Handler*>(handler))(arguments...); };
        _handlers.CallAll([](void* handler, void* bound) { (*static_cast<decltype(call)*>(bound))(handler); }, &call);
    }

private:
    Handlers _handlers;
};

} // namespace engine
