#pragma once
#include "engine/core/Task.h"
#include "engine/net/Rpc.h"

#include <functional>
#include <memory>

namespace engine {

class RpcStream;

struct RpcChannelOptions {
    /// PEM text of the authorities that may vouch for the server; empty for those that gRPC knows.
    std::string rootCertificates;
    /// Seconds after which a silent server is asked whether it is still there, and as many for its answer; 0 for never.
    double keepAlive = 0;
};

struct RpcCallOptions {
    RpcHeaders headers;
    /// Seconds until the call fails with `DeadlineExceeded`; 0 for no limit.
    double timeout = 0;
    CancellationToken token;
};

/// A connection to a gRPC server. It is made with the first call, and again after it broke.
class RpcChannel {
  public:
    /// "HOST:PORT". Connections are encrypted, except to this machine.
    explicit RpcChannel(const std::string& address, const RpcChannelOptions& options = {});
    RpcChannel(const RpcChannel&) = delete;
    RpcChannel& operator=(const RpcChannel&) = delete;
    /// What is still open ends with `Canceled`.
    ~RpcChannel();

    /// Sends a request and gives the answer; raises an `RpcError` for every status but `Ok`.
    Task<RpcResponse> Call(std::string path, std::string body, RpcCallOptions options = {});

    /// Opens a stream of messages in both directions. Messages are handed over on the main thread, and what waits for
    /// one goes on before the next. It lives as long as it is held.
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
    /// Set when the stream has ended, whoever ended it. The last message was handed over before.
    const Completion<RpcResponse>& Closed() const;

    void Send(std::string message);
    /// Tells the server that no more messages come. It may still send some.
    void Complete();
    /// Ends the stream at once.
    void Cancel();

    /// Ends the stream; no more messages are handed over.
    ~RpcStream();

    class Call;
    explicit RpcStream(std::shared_ptr<Call> call, const CancellationToken& token);

  private:
    std::shared_ptr<Call> _call;
    CancellationToken::Registration _registration;
};

} // namespace engine
