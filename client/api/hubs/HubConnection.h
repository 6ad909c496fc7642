#pragma once
#include "client/api/hubs/HubReceiver.h"
#include "engine/net/RpcChannel.h"

namespace Zav {

/// What the calls to a hub go through.
class IHubConnection : public Caller {
  public:
    /// Ends when the connection has ended, whoever ended it.
    virtual Task<> WaitForDisconnect() = 0;
    virtual void Disconnect() = 0;
};

/// A stream to a room server, over which both sides call each other. Messages are handled one after the other, and what
/// waits for one goes on before the next.
class HubConnection final : public IHubConnection {
  public:
    /// Hears every message that is sent and received, as it is.
    using Listener = std::function<void(std::string_view direction, const std::string& message)>;

    /// Raises an `RpcException` when nobody answers there.
    static Task<std::shared_ptr<HubConnection>> ConnectAsync(std::shared_ptr<RpcChannel> channel, std::string hub,
                                                             std::shared_ptr<HubReceiver> receiver, Listener listener);

    /// Raises an `RpcException` with the status of the room server, or `Unavailable` when the connection ends first.
    Task<> CallAsync(MethodInfo method, std::string arguments,
                     std::function<void(std::string_view answer)> read) override;

    Task<> WaitForDisconnect() override;
    void Disconnect() override { _stream->Cancel(); }

  private:
    void Receive(const std::string& message);
    void EndCalls();

    std::shared_ptr<RpcChannel> _channel;
    std::shared_ptr<RpcStream> _stream;
    std::shared_ptr<HubReceiver> _receiver;
    Listener _listener;
    std::map<int32_t, Completion<HubFrame>> _calls; ///< that wait for an answer
    int32_t _lastMessageId = 0;
};

} // namespace Zav
