#pragma once
#include "client/api/RpcException.h"
#include "client/api/hubs/HubReceiver.h"
#include "engine/core/Background.h"
#include "engine/net/RpcChannel.h"

namespace Zav {

/// A call to a hub has failed. No filter has told the player.
class HubException : public RpcException {
    using RpcException::RpcException;
};

/// The transport of a hub's calls.
class IHubConnection : public Caller {
  public:
    /// Calls that fail with the connection are cancelled from now on.
    virtual void Keep() {}
    virtual bool IsOpen() const { return true; }
    /// Completes when either side has ended the connection.
    virtual Task<> WaitForDisconnect() = 0;
    virtual void Disconnect() = 0;
};

/// A stream to a room server, over which both sides call each other. Messages are handled in order, and tasks waiting
/// for one resume before the next. It ends when the server leaves a call unanswered for `MostSilence`.
class HubConnection final : public IHubConnection {
  public:
    static constexpr double MostSilence = 10; ///< seconds

    /// Receives every raw message sent and received.
    using Listener = std::function<void(std::string_view direction, const std::string& message)>;

    /// Throws a `HubException` when the server does not answer.
    static Task<std::shared_ptr<HubConnection>> ConnectAsync(std::shared_ptr<RpcChannel> channel, std::string hub,
                                                             std::shared_ptr<HubReceiver> receiver,
                                                             std::vector<uint8_t> token, Listener listener);

    /// Throws a `HubException` with the room server's status. When the connection ends first, the status is
    /// `Unavailable`, or after `Keep` the call is cancelled.
    Task<> CallAsync(MethodInfo method, std::string arguments,
                     std::function<void(std::string_view answer)> read) override;

    void Keep() override { _isKept = true; }
    bool IsOpen() const override { return !_stream->Closed().IsSet(); }
    Task<> WaitForDisconnect() override;
    /// Events that are under way no longer arrive: the player may be in another room by then.
    void Disconnect() override;

    /// On the test clock, frames wait for the answers to calls. A test that freezes a room calls this, and they no
    /// longer do until the next connection. Thread-safe.
    static void StopFrameWaits();

  private:
    struct Call {
        Completion<HubFrame> answer;
        double sentAt = Time::RealNow();
    };

    static Task<> WatchSilenceAsync(std::weak_ptr<HubConnection> connection);
    bool IsSilent() const;
    void Receive(const std::string& message);
    void EndCalls();

    std::shared_ptr<RpcChannel> _channel;
    std::shared_ptr<RpcStream> _stream;
    std::shared_ptr<HubReceiver> _receiver;
    Listener _listener;
    double _openedAt = Time::RealNow();
    std::map<int32_t, Call> _calls; ///< that wait for a response
    int32_t _lastMessageId = 0;
    bool _isKept = false, _hasLeft = false;
};

} // namespace Zav
