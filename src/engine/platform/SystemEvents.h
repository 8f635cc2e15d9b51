#pragma once

#include <memory>

namespace engine {

/// Sockets, servers and the keyring live on Qt's events. Where no window runs them, the frames do, for as long as
/// somebody holds one of these.
class SystemEvents {
public:
    SystemEvents();

    /// Tests and tools come without a window, but Qt needs an application.
    static void NeedApplication();
    /// Handles what has happened, unless a window does.
    static void Run();

private:
    std::shared_ptr<void> _hold;
};

} // namespace engine
