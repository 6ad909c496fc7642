#include "client/api/StatusCodeMessageHelper.h"

#include "client/api/NamedText.h"
#include "engine/net/Rpc.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/player/Enums.h"

namespace Zav {

std::string StatusCodeMessageHelper::GetMessage(int statusCode) {
    static constexpr NamedText Unavailable{
        "Unavailable", "The server cannot be reached.\nPlease check your connection and try again."};
    static constexpr NamedText Internal{"Internal", "An error has occurred.\nPlease try again."};
    switch (statusCode) {
    case RpcResponse::Unavailable:
        return Unavailable.Get();
    case RpcResponse::Internal:
        return Internal.Get();
    default:
        return Zarodor::Helpers::EnumHelper::GetName(ApiStatusCode(statusCode));
    }
}

} // namespace Zav
