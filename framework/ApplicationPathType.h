#pragma once
#include "engine/core/Enum.h"
#include "framework/Namespace.h"

#include <string>

namespace Zarodor {

/// The application's standard folders.
ENUM(ApplicationPathType, PersistentData, StreamingAssets, Data, TemporaryCache, ConsoleLog)

namespace Extensions {

std::string ToPath(ApplicationPathType type);

} // namespace Extensions

/// The platform name used in folders and lists shared with the server.
struct OperatingSystem {
    static constexpr const char* Name = "Android";
};

} // namespace Zarodor
