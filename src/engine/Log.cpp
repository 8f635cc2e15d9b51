/*
 * Sends each message to the console first and then, on the game thread alone, to the listeners.
 * Guard feeds the same path: it turns an escaping exception into a message and a false result.
 */
#include "engine/Log.h"

#include "engine/Runtime.h"

#include <cstdio>
#include <exception>
#include <thread>

namespace engine {

namespace {
const std::thread::id GameThread = std::this_thread::get_id(); // set before the program starts
} // namespace

void Log::Write(LogType type, std::string_view text, std::string_view stack) {
    // Indexed by the number of the LogType, so the order must match the enumeration.
    static constexpr const char* Names[] = {"", "warning: ", "error: ", "exception: "};
    if (ToConsole)
        std::fprintf(stderr, "%s%.*s\n", Names[static_cast<int>(type)], static_cast<int>(text.size()), text.data());
    // A message from another thread has reached the console by now, but goes no further.
    if (std::this_thread::get_id() != GameThread) return; // no listener expects another one
    _listeners(text, stack, type);
}

void LogInfo(std::string_view text) { Single<Log>().Write(LogType::Info, text); }
void LogWarning(std::string_view text) { Single<Log>().Write(LogType::Warning, text); }
void LogError(std::string_view text) { Single<Log>().Write(LogType::Error, text); }

bool Guard(std::string_view where, const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const std::exception& failure) {
        // `where` takes the place of the stack.
        Single<Log>().Write(LogType::Exception, failure.what(), where);
    } catch (...) {
        Single<Log>().Write(LogType::Exception, "unknown failure", where);
    }
    return false;
}

} // namespace engine
