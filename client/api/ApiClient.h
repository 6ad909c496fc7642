#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "engine/net/RpcChannel.h"
#include "shared/player/Login.h"
#include "shared/protocol/Headers.h"
#include "shared/protocol/Method.h"

namespace Zav {

/// The way to the game server.
///
///     Inventory bought = co_await ApiClient::Create<IMusicService>().PurchaseMusicAsync(musicId);
///
/// A call that fails raises an `RpcException`; what stands in `ErrorHandlingFilter` has been shown to the player then.
class ApiClient {
  public:
    /// Asks at the address of a server environment where its servers are, and connects to them. Nothing can be called
    /// before.
    static Task<> InitializeAsync(std::string initUrl, std::function<void()> onInitialize = {});

    /// A service of the game server. With `trailers`, what comes after an answer is put there.
    template <class T> static T Create(std::shared_ptr<RpcHeaders> trailers = nullptr) {
        return T{MakeCaller(std::move(trailers))};
    }

    /// A connection of its own: encrypted, except to this machine. That to a room server (`isApi` false) asks every two
    /// seconds whether the server is still there, also while nothing is said.
    static std::shared_ptr<RpcChannel> CreateChannel(const std::string& url, bool isApi);

    /// What this device says about itself.
    static Shared::DeviceRequest DeviceRequest();
    /// What the server said at the start.
    static const Shared::InitializeResponse& InitializeResponse();

    /// What every answer brings along, before its caller goes on.
    static const Stream<ResponseBase>& OnResponse();

    /// For the handler of errors that nobody caught: tells the player about a refused call, unless somebody has.
    static void ShowUnhandled(const std::exception_ptr& error);

  private:
    static std::shared_ptr<Caller> MakeCaller(std::shared_ptr<RpcHeaders> trailers);
};

} // namespace Zav
