#include "client/api/filters/CommonFilter.h"

#include "client/ApplicationVersion.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/Notices.h"
#include "client/api/RpcException.h"
#include "engine/core/Base64.h"
#include "engine/core/Log.h"

namespace Zav {

using Zarodor::Crypto::RandomBytes;

Task<RpcResponse> CommonFilter::SendAsync(std::shared_ptr<ApiRequest> request, Next next) {
    const RequestBase base{.Session = _session, .ClientVersion = ApplicationVersion};
    request->Headers.emplace_back(BaseHeader, _cipher.Encrypt(ToMessagePack(base)));
    if (request->Method.UseRequestToken)
        request->Headers.emplace_back(RequestTokenHeader, ToBase64(RandomBytes(RequestTokenBytes)));
    try {
        RpcResponse response = co_await next();
        TakeIn(response);
        co_return response;
    } catch (const RpcException& error) {
        TakeIn(error.Response());
        throw;
    }
}

void CommonFilter::TakeIn(const RpcResponse& response) {
    const std::string* header = FindHeader(response.headers, BaseHeader);
    if (!header)
        return;
    ResponseBase base;
    std::optional<ResponseNotices> notices;
    try {
        base = FromMessagePack<ResponseBase>(_cipher.Decrypt(*header));
        if (const std::string* packed = FindHeader(response.headers, NoticesHeader))
            notices = FromMessagePack<ResponseNotices>(_cipher.Decrypt(*packed));
    } catch (const Error& error) {
        // The call itself succeeded, so its result is still returned.
        Log::Error(std::string("the common part of a response is damaged: ") + error.what());
        return;
    }
    if (base.ServerTime != DateTime())
        DateTimeHelper::SetServerTime(base.ServerTime);
    if (!base.Session.empty())
        _session = base.Session;
    _onResponse(base);
    if (notices)
        OnResponseNotices().Publish(*notices);
}

std::optional<int> CommonFilter::TryParseInt(const RpcHeaders& trailers, std::string_view key) {
    const std::string* bytes = FindHeader(trailers, std::string(key) + "-bin");
    return bytes ? std::optional(FromMessagePack<int>(MakeCallCipher().Decrypt(*bytes))) : std::nullopt;
}

} // namespace Zav
