#pragma once
#include "framework/Namespace.h"

#include <string>
#include <string_view>

namespace Zarodor::AssetManagement {

/// Reads what the server hands out enciphered. Any thread may ask, once the main thread has read the configuration.
class AssetDecrypter {
  public:
    static std::string Decrypt(std::string_view data);
};

} // namespace Zarodor::AssetManagement
