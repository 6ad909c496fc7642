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

/// The name of the platform in folders and lists that the server knows too.
struct OperatingSystem {
    static constexpr const char* Name = "Android";
};

} // namespace Zarodor
