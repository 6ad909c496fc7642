#include "client/api/StatusCodeMessageHelper.h"

#include "engine/net/Rpc.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/player/Enums.h"

namespace Zav {

std::string StatusCodeMessageHelper::GetMessage(int statusCode) {
    switch (statusCode) {
    case RpcResponse::Unavailable:
        return ToText(DefinedGameTextType::Unavailable);
    case RpcResponse::Internal:
        return ToText(DefinedGameTextType::Internal);
    default:
        return Zarodor::Helpers::EnumHelper::GetName(ApiStatusCode(statusCode));
    }
}

} // namespace Zav
