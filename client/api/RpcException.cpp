/*
 * Builds the exception for failed calls, with a message made of path and status but not the
 * detail.
 */
#include "client/api/RpcException.h"

namespace Zav {
namespace {

std::string Describe(const std::string& path, const RpcResponse& response) {
    std::string text = path + ": status " + std::to_string(response.code);
    // Only codes above the transport range are game statuses that have a text.
    if (response.code > RpcResponse::LastOfTransport)
        text += " (" + ToText(ApiStatusCode(response.code)) + ")";
    return text;
}

} // namespace

// The base is initialized first, so the message is made before the response is moved.
RpcException::RpcException(const std::string& path, RpcResponse response)
    : Error(Describe(path, response)), _response(std::move(response)) {}

RpcException::RpcException(int statusCode, std::string detail)
    : RpcException("server", {.code = statusCode, .detail = std::move(detail)}) {}

} // namespace Zav
