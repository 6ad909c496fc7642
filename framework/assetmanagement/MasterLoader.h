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
    /// Where tables of this machine's own would lie. No table is read from there.
    static const std::string& OverrideDirectoryName() { return overrideDirectoryName; }
    static void SetOverrideDirectoryName(std::string value) { overrideDirectoryName = std::move(value); }
    /// Reads tables that are not enciphered, and only those.
    static void SetUsePlain(bool value) { usePlain = value; }

    /// The deciphered file of the table whose rows have this type; nothing when there is no file. Any thread may ask.
    static std::optional<std::string> LoadBytes(std::string_view type);

    /// Has every table read again when it is used next: its file may be another one.
    static void ClearCacheAll();
    /// Calls whenever that happens. Any thread may ask for it.
    static Disposable OnClearCacheAll(std::function<void()> handler);

  private:
    static inline std::string directoryName, overrideDirectoryName;
    static inline bool usePlain = false;
};

} // namespace Zarodor::AssetManagement
