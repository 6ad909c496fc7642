#pragma once
#include "framework/Namespace.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace Zarodor::AssetManagement {

/// Reads what the server hands out enciphered. Any thread may ask, once the main thread has read the configuration.
class AssetDecrypter {
  public:
    static std::string Decrypt(std::string_view data);

    /// Raises an error when the file cannot be one that `Decrypt` reads: it was cut off, or something else was sent in
    /// its place. Looks at its end only.
    static void Check(const std::filesystem::path& file);
};

} // namespace Zarodor::AssetManagement
