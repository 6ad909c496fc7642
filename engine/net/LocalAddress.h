#pragma once
#include <string_view>

namespace engine {

/// Whether an address refers to this machine: "localhost", "127.0.0.1:8080", "http://[::1]/path". Such connections
/// bypass proxies, and only they may be unencrypted.
bool IsLocalAddress(std::string_view address);

} // namespace engine
