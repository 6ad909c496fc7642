#pragma once
#include "client/api/hubs/HubReceiver.h"
#include "engine/net/RpcChannel.h"

namespace Zav {

/// The transport of a hub's calls.
class IHubConnection : public Caller {
  public:
    /// Completes when either side has ended the connection.
    virtual Task<> WaitForDisconnect() = 0;
    virtual void Disconnect() = 0;
};

/// A stream to a room server, over which both sides call each other. Messages are handled in order, and tasks waiting
/// for one resume before the next.
class HubConnection final : public IHubConnection {
  public:
    /// Receives every raw message sent and received.
    using Listener = std::function<void(std::string_view direction, const std::string& message)>;

    /// Throws an `RpcException` when the server does not answer.
    static Task<std::shared_ptr<HubConnection>> ConnectAsync(std::shared_ptr<RpcChannel> channel, std::string hub,
                                                             std::shared_ptr<HubReceiver> receiver, Listener listener);

    /// Throws an `RpcException` with the room server's status, or `Unavailable` when the connection ends first.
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
    std::map<int32_t, Completion<HubFrame>> _calls; ///< calls that wait for a response
    int32_t _lastMessageId = 0;
};

} // namespace Zav
