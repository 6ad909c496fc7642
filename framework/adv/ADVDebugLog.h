#pragma once
#include "framework/Namespace.h"

#include <functional>
#include <set>
#include <string>

namespace Zarodor::ADV {

/// The story engine's log. The host can silence levels, or show the lines to a script writer.
struct ADVDebugLog {
    enum class LogType { Error, Warning, Assert, Exception, Default };

    static inline std::function<void(const std::string&, LogType)> ShowLog;
    /// Levels that reach `ShowLog` but not the engine's log.
    static inline std::set<LogType> SkipEditorLogType;

    static void Log(const std::string& log, LogType logType = LogType::Default);
    static void LogWarning(const std::string& log) { Log(log, LogType::Warning); }
    static void LogError(const std::string& log) { Log(log, LogType::Error); }
};

} // namespace Zarodor::ADV
