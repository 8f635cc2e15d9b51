#pragma once

#include "engine/Signal.h"

#include <optional>
#include <string>

namespace engine {

/// The corner of the desktop where notifications appear. This desktop has none; the window brings the real one.
class Notifier {
public:
    virtual ~Notifier() = default;

    virtual bool IsAvailable() { return false; }
    /// At once. The payload comes back with a click.
    virtual void Show(const std::string& /*title*/, const std::string& /*body*/, const std::string& /*payload*/) {}
    /// Takes back all that are still to be seen.
    virtual void CloseAll() {}

    Signal<const std::string&> Clicked;
    /// The payload of the notification that started the program.
    std::optional<std::string> LaunchedWith;
};

} // namespace engine
