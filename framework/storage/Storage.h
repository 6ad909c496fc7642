#pragma once
#include "engine/storage/Files.h"
#include "framework/Namespace.h"

#include <string>

namespace Zarodor::Storage {

class Storage {
  public:
    /// Bytes that this program can still write where the path lies. An error when there is no such path.
    static int64_t GetFreeBytes(const std::string& rootPath) { return int64_t(FreeBytes(rootPath)); }
};

} // namespace Zarodor::Storage
