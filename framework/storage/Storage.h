#pragma once
#include "engine/storage/Files.h"
#include "framework/Namespace.h"

#include <string>

namespace Zarodor::Storage {

class Storage {
  public:
    /// The free space at a path. Throws when the path does not exist.
    static int64_t GetFreeBytes(const std::string& rootPath) { return int64_t(FreeBytes(rootPath)); }
};

} // namespace Zarodor::Storage
