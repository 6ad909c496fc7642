#pragma once
#include "framework/Namespace.h"

#include <string>
#include <string_view>

namespace Zarodor::Crypto {

/// The 32-byte HMAC-SHA256 of the data.
std::string HmacSha256(std::string_view key, std::string_view data);

} // namespace Zarodor::Crypto
