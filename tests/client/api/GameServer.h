#pragma once
#include "client/api/ApiClient.h"
#include "engine/net/RpcServer.h"
#include "shared/protocol/Answers.h"
#include "shared/services/IInitializeService.h"

#include <atomic>
#include <mutex>

namespace Zav {

/// A game server in the same process that implements the whole protocol. Tests define its responses. Calls are handled
/// one at a time.
class GameServer {
  public:
    /// A call as its handler sees it, and what the response contains besides the result.
    struct Call {
        const RpcRequest& request;
        RequestBase base;
        ResponseBase answer;
        RpcResponse response;
    };
    /// Ends a call with a status.
    struct Refusal {
        int code;
        std::string detail = {};
    };

    GameServer() {
        answers.On(&IInitializeService::InitializeAsync, [this](Call&, const DeviceRequest& asked) {
            device = asked;
            return InitializeResponse{.MainServerUrl = "http://" + _server.Address() + "/", .ResourceUrl = resourceUrl};
        });
    }

    std::string Url() const { return _server.Address(); }

    Answers<Call&> answers;
    /// Receives every call first, and may answer it.
    std::function<std::optional<RpcResponse>(Call& call)> first;

    ResponseBase news; ///< sent with every response
    std::string resourceUrl;

    DeviceRequest device;
    std::vector<std::string> paths; ///< of the calls so far

  private:
    RpcResponse Answer(const RpcRequest& request) {
        std::lock_guard lock(_mutex);
        paths.push_back(request.path);
        Call call{.request = request,
                  .base = FromMessagePack<RequestBase>(_cipher.Decrypt(*FindHeader(request.headers, BaseHeader))),
                  .answer = news};
        call.answer.ServerTime = DateTime::UtcNow();
        if (auto response = first ? first(call) : std::nullopt)
            return *response;
        auto* entry = answers.Find(request.path);
        if (!entry)
            return {.code = RpcResponse::Unimplemented};
        try {
            call.response.body = _cipher.Encrypt(entry->answer(call, _cipher.Decrypt(request.body)));
        } catch (const Refusal& refusal) {
            call.response.code = refusal.code;
            call.response.detail = refusal.detail;
        }
        call.response.headers.emplace_back(BaseHeader, _cipher.Encrypt(ToMessagePack(call.answer)));
        return call.response;
    }

    std::mutex _mutex;
    Zarodor::Crypto::CryptoManager _cipher = MakeCallCipher();
    RpcServer _server{{.call = [this](const RpcRequest& request) { return Answer(request); }}};
};

} // namespace Zav
