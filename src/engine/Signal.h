#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// Keeps a handler subscribed. Whoever subscribes holds it as a member: when the owner goes, so does the handler.
using Subscription = std::shared_ptr<void>;

/// A notification of one object, called in the order of subscription. For messages to the whole game see EventSystem.
///
///     _health = parameter.OnValueChanged.Subscribe([this](float from, float to) { ... });
///
/// A copy of a signal reaches the same handlers, for as long as they are subscribed.
template<class... Arguments> class Signal {
public:
    using Handler = std::function<void(Arguments...)>;

    [[nodiscard]] Subscription Subscribe(Handler handler) {
        std::erase_if(_handlers, [](const std::weak_ptr<Handler>& known) { return known.expired(); });
        auto subscription = std::make_shared<Handler>(std::move(handler));
        _handlers.push_back(subscription);
        return subscription;
    }

    /// Handlers that come in meanwhile wait for the next call.
    void operator()(Arguments... arguments) const {
        if (_handlers.empty()) return;
        if (_handlers.size() == 1) {
            if (auto handler = _handlers.front().lock()) (*handler)(arguments...);
            return;
        }
        for (const auto& known : std::vector(_handlers))
            if (auto handler = known.lock()) (*handler)(arguments...);
    }

private:
    std::vector<std::weak_ptr<Handler>> _handlers;
};

} // namespace engine
