#pragma once
#include "engine/core/Disposable.h"
#include "framework/Namespace.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Zarodor::AssetManagement {

/// Finds the files of the tables, see `MasterBase`.
class MasterLoader {
  public:
    /// The folder of the tables among the downloads, with a slash at its end.
    static void SetDirectoryName(std::string value) { directoryName = std::move(value); }
    /// Reads unencrypted tables instead of encrypted ones.
    static void SetUsePlain(bool value) { usePlain = value; }

    /// The decrypted file of the table with this row type; nothing when there is no file. Thread-safe.
    static std::optional<std::string> LoadBytes(std::string_view type);

    /// Has the table downloaded again, and throws a `DamagedFileError`. Thread-safe.
    [[noreturn]] static void ThrowDamaged(std::string_view type, const std::string& reason);

    /// Reloads every table on its next use, because its file may have changed.
    static void ClearCacheAll();
    /// Registers a callback for `ClearCacheAll`. Thread-safe.
    static Disposable OnClearCacheAll(std::function<void()> handler);

  private:
    static std::string FileOf(std::string_view type);

    static inline std::string directoryName;
    static inline bool usePlain = false;
};

} // namespace Zarodor::AssetManagement
