#pragma once
#include "engine/net/Rpc.h"

#include <functional>
#include <map>
#include <memory>

namespace engine {

/// A gRPC server on localhost, for the local game server and tests.
///
/// Handlers run on gRPC's threads, several at once, and must not wait for other calls.
class RpcServer {
  public:
    /// The server's side of a stream, which ends after the client has finished sending. Thread-safe; calls after the
    /// end do nothing.
    class Stream {
      public:
        virtual ~Stream() = default;
        virtual void Send(std::string message) = 0;
        /// Ends the stream after the queued messages; the response's body is ignored.
        virtual void Finish(RpcResponse end = {}) = 0;

        /// Set by the handler that receives the stream. Messages are handled one at a time, and the end is reported
        /// last.
        std::function<void(std::string message)> onMessage;
        std::function<void()> onClosed;
    };

    struct Handlers {
        std::function<RpcResponse(const RpcRequest&)> call;
        /// Stream handlers by path.
        std::map<std::string, std::function<void(const RpcRequest&, std::shared_ptr<Stream>)>, std::less<>> streams;
    };

    /// Port 0 lets the system choose.
    explicit RpcServer(Handlers handlers, int port = 0);
    /// Aborts open calls and waits for the handlers.
    ~RpcServer();

    int Port() const;
    std::string Address() const { return "127.0.0.1:" + std::to_string(Port()); }

  private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace engine
