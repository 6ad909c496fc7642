#pragma once
#include <string_view>

namespace engine {

/// Whether an address names this machine: "localhost", "127.0.0.1:8080", "http://[::1]/path". Such connections ask no
/// proxy, and only such ones may go unencrypted.
bool IsLocalAddress(std::string_view address);

} // namespace engine
