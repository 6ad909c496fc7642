#include "client/api/StatusCodeMessageHelper.h"

#include "engine/net/Rpc.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/player/Enums.h"

namespace Zav {

std::string StatusCodeMessageHelper::GetMessage(int statusCode) {
    if (statusCode > RpcResponse::LastOfTransport)
        return Zarodor::Helpers::EnumHelper::GetName(ApiStatusCode(statusCode));
    const bool isFar = statusCode == RpcResponse::Unavailable || statusCode == RpcResponse::DeadlineExceeded;
    return ToText(isFar ? DefinedGameTextType::Unavailable : DefinedGameTextType::Internal);
}

} // namespace Zav
