#pragma once
#include "framework/Namespace.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace Zarodor::AssetManagement {

/// Decrypts downloaded files. Thread-safe once the main thread has loaded the configuration.
class AssetDecrypter {
  public:
    static std::string Decrypt(std::string_view data);

    /// Throws when the file cannot be decrypted because it is truncated or is something else. Only its end is checked.
    static void Check(const std::filesystem::path& file);
};

} // namespace Zarodor::AssetManagement
