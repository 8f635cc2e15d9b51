#pragma once

#include "engine/Signal.h"

#include <string>
#include <string_view>

namespace engine {

enum class LogType { Info, Warning, Error, Exception };

/// One place through which every message passes. Listeners tell an exception (a bug that stops the game) from an error
/// (reported, the game goes on).
class Log {
public:
    using Listener = std::function<void(std::string_view text, std::string_view stack, LogType type)>;

    void Write(LogType type, std::string_view text, std::string_view stack = {});
    [[nodiscard]] Subscription Listen(Listener listener) { return _listeners.Subscribe(std::move(listener)); }
    /// Tests keep their output readable by turning the console off.
    bool ToConsole = true;

private:
    Signal<std::string_view, std::string_view, LogType> _listeners;
};

void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

/// Every entry into game code (a frame, a tap, a timer, an answer of the network) goes through this: a failure is
/// logged as an exception and the caller goes on. Returns whether `work` ended well.
bool Guard(std::string_view where, const std::function<void()>& work);

} // namespace engine
