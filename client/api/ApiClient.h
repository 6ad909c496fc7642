#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "engine/net/RpcChannel.h"
#include "shared/player/Login.h"
#include "shared/protocol/Headers.h"
#include "shared/protocol/Method.h"

namespace Zav {

/// The client of the game server.
///
///     Inventory bought = co_await ApiClient::Create<IMusicService>().PurchaseMusicAsync(musicId);
///
/// A failed call throws an `RpcException`. The errors that `ErrorHandlingFilter` handles have already been shown to the
/// player.
class ApiClient {
  public:
    /// Asks a server environment for its addresses and connects to them. No other call works before this.
    static Task<> InitializeAsync(std::string initUrl, std::function<void()> onInitialize = {});

    /// Creates a service client. With `trailers`, each response's trailers are stored there.
    template <class T> static T Create(std::shared_ptr<RpcHeaders> trailers = nullptr) {
        return T{MakeCaller(std::move(trailers))};
    }

    /// Creates a separate connection, encrypted unless it is local. A connection to a room server (`isApi` false) sends
    /// a keep-alive ping every two seconds, even when idle.
    static std::shared_ptr<RpcChannel> CreateChannel(const std::string& url, bool isApi);

    /// A description of this device, as the server expects it.
    static Shared::DeviceRequest DeviceRequest();
    /// The server's response to the initialization call.
    static const Shared::InitializeResponse& InitializeResponse();

    /// Publishes the base of every response, before the caller resumes.
    static const Stream<ResponseBase>& OnResponse();

    /// For the unhandled-error handler: shows a refused call to the player, unless it was already shown.
    static void ShowUnhandled(const std::exception_ptr& error);

  private:
    static std::shared_ptr<Caller> MakeCaller(std::shared_ptr<RpcHeaders> trailers);
};

} // namespace Zav
