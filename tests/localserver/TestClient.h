#pragma once
#include "engine/core/Base64.h"
#include "engine/net/RpcChannel.h"
#include "shared/protocol/Headers.h"
#include "shared/protocol/Method.h"

/// Calls the server as the game does, without a screen.
class TestClient : public Shared::Caller {
  public:
    /// With the address as the server gives it: "http://HOST:PORT".
    explicit TestClient(const std::string& url) : _channel(url.substr(url.rfind('/') + 1)) {}

    engine::Task<> CallAsync(Shared::MethodInfo method, std::string arguments,
                             std::function<void(std::string_view)> read) override {
        engine::RpcHeaders headers{{Shared::BaseHeader, cipher.Encrypt(engine::ToMessagePack(base))}};
        if (method.UseRequestToken)
            headers.emplace_back(Shared::RequestTokenHeader, fixedToken.empty() ? NewToken() : fixedToken);
        auto response = co_await _channel.Call(method.Path(), cipher.Encrypt(arguments), {.headers = headers});
        latest = engine::FromMessagePack<Shared::ResponseBase>(
            cipher.Decrypt(*engine::FindHeader(response.headers, Shared::BaseHeader)));
        if (!latest.Session.empty())
            base.Session = latest.Session;
        read(cipher.Decrypt(response.body));
    }

    Zarodor::Crypto::CryptoManager cipher = Shared::MakeCallCipher();
    Shared::RequestBase base;
    Shared::ResponseBase latest;
    std::string fixedToken; ///< for calls that are repeated; empty for a new one each time

  private:
    static std::string NewToken() { return engine::ToBase64(Zarodor::Crypto::RandomBytes(Shared::RequestTokenBytes)); }

    engine::RpcChannel _channel;
};
