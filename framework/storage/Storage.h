#pragma once
#include "engine/storage/Files.h"
#include "framework/Namespace.h"

#include <optional>
#include <string>

namespace Zarodor::Storage {

class Storage {
  public:
    /// The free space at a path. Throws when the path does not exist.
    static int64_t GetFreeBytes(const std::string& rootPath) {
        return freeBytes ? *freeBytes : int64_t(FreeBytes(rootPath));
    }
    /// For tests: the answer from now on; nothing for the real one.
    static void SetFreeBytes(std::optional<int64_t> value) { freeBytes = value; }

  private:
    static inline std::optional<int64_t> freeBytes;
};

} // namespace Zarodor::Storage
