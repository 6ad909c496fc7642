/*
 * Finds headers by exact name, and describes failed calls as exceptions.
 */
#include "engine/net/Rpc.h"

#include <algorithm>

namespace engine {

const std::string* FindHeader(const RpcHeaders& headers, std::string_view name) {
    auto header = std::ranges::find(headers, name, [](const auto& entry) -> const std::string& { return entry.first; });
    return header == headers.end() ? nullptr : &header->second;
}

// The base comes first, so the message is built before the response is moved away.
RpcError::RpcError(const std::string& path, RpcResponse response)
    : Error(path + ": status " + std::to_string(response.code) +
            (response.detail.empty() ? "" : ", " + response.detail)),
      _response(std::move(response)) {}

} // namespace engine
