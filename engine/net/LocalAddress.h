#pragma once
#include <string_view>

namespace engine {

/// Whether an address, with or without scheme and port, names this machine; no proxy is asked for those.
inline bool IsLocalAddress(std::string_view address) {
    if (auto scheme = address.find("://"); scheme != std::string_view::npos)
        address.remove_prefix(scheme + 3);
    return address.starts_with("127.") || address.starts_with("localhost") || address.starts_with("[::1]");
}

} // namespace engine
