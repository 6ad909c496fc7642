#pragma once
#include "framework/Namespace.h"

#include <string>
#include <string_view>

namespace Zarodor::Crypto {

/// The HMAC-SHA256 of some bytes: 32 bytes that only those who have the key can make.
std::string HmacSha256(std::string_view key, std::string_view data);

} // namespace Zarodor::Crypto
