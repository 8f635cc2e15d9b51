/*
 * Passes messages to the engine's log if the LogsVisibility setting admits them. The three named
 * functions fix the type and go through Log, which reads the setting at each call.
 */
#pragma once

#include "engine/Log.h"
#include "game/model/CommonSettings.h"

/// For messages that only some builds should show.
namespace Analytics::Logger {

enum class LogType { Message, Warning, Error };

inline void Log(std::string_view message, LogVisibility visibility, LogType type) {
    // The order of LogVisibility matters: a message passes when the setting is equal to its level
    // or higher.
    if (SettingsProvider::Get<CommonSettings>().LogsVisibility < visibility) return;
    (type == LogType::Message   ? engine::LogInfo
     : type == LogType::Warning ? engine::LogWarning
                                : engine::LogError)(message);
}
inline void LogMessage(std::string_view message, LogVisibility visibility) {
    Log(message, visibility, LogType::Message);
}
inline void LogWarning(std::string_view message, LogVisibility visibility) {
    Log(message, visibility, LogType::Warning);
}
inline void LogError(std::string_view message, LogVisibility visibility) { Log(message, visibility, LogType::Error); }

} // namespace Analytics::Logger
