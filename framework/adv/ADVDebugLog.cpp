/*
 * Sends a story log line to the engine's log at the matching level, then to the host's ShowLog if
 * one is set.
 */
#include "framework/adv/ADVDebugLog.h"

#include "engine/core/Log.h"

namespace Zarodor::ADV {

void ADVDebugLog::Log(const std::string& log, LogType logType) {
    if (!SkipEditorLogType.contains(logType)) {
        switch (logType) {
        case LogType::Error:
        case LogType::Exception:
            engine::Log::Error(log);
            break;
        case LogType::Warning:
            engine::Log::Warning(log);
            break;
        case LogType::Default:
            engine::Log::Info(log);
            break;
        // Asserts reach only ShowLog, even when they are not in SkipEditorLogType.
        case LogType::Assert:
            break;
        }
    }
    if (ShowLog)
        ShowLog(log, logType);
}

} // namespace Zarodor::ADV
