#pragma once
#include "engine/core/Task.h"
#include "engine/net/Rpc.h"

#include <functional>
#include <memory>

namespace engine {

class RpcStream;

struct RpcChannelOptions {
    /// The trusted root certificates as PEM text; empty for gRPC's defaults.
    std::string rootCertificates;
    /// The keep-alive ping interval and timeout, in seconds; 0 disables it.
    double keepAlive = 0;
};

struct RpcCallOptions {
    RpcHeaders headers;
    /// Seconds until the call fails with `DeadlineExceeded`; 0 for no limit.
    double timeout = 0;
    CancellationToken token;
};

/// A connection to a gRPC server. It connects on the first call, and reconnects after a failure.
class RpcChannel {
  public:
    /// "HOST:PORT". Connections are encrypted, except to this machine.
    explicit RpcChannel(const std::string& address, const RpcChannelOptions& options = {});
    RpcChannel(const RpcChannel&) = delete;
    RpcChannel& operator=(const RpcChannel&) = delete;
    /// Open calls end with `Canceled`.
    ~RpcChannel();

    /// Sends a request and returns the response; throws an `RpcError` for any status but `Ok`.
    Task<RpcResponse> Call(std::string path, std::string body, RpcCallOptions options = {});

    /// Opens a bidirectional stream. Messages are delivered on the main thread, and tasks waiting for one resume before
    /// the next arrives. The stream lives while it is held.
    std::shared_ptr<RpcStream> Open(std::string path, std::function<void(std::string message)> onMessage,
                                    RpcCallOptions options = {});

    /// Ends every call and stream. For the end of the program.
    static void Shutdown();

  private:
    struct State;
    std::unique_ptr<State> _state;
};

/// The client's side of an open stream.
class RpcStream {
  public:
    /// Set when the server has answered; an `RpcError` when it did not.
    const Completion<>& Opened() const;
    /// Set when either side has ended the stream, after the last message was delivered.
    const Completion<RpcResponse>& Closed() const;

    void Send(std::string message);
    /// Ends the stream at once.
    void Cancel();

    /// Ends the stream; no more messages are delivered.
    ~RpcStream();

    class Call;
    explicit RpcStream(std::shared_ptr<Call> call, const CancellationToken& token);

  private:
    std::shared_ptr<Call> _call;
    CancellationToken::Registration _registration;
};

} // namespace engine
