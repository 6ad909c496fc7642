#pragma once
#include "engine/net/Rpc.h"

#include <functional>
#include <map>
#include <memory>

namespace engine {

/// A gRPC server for programs on this machine: the local game server's and the tests'.
///
/// Handlers run on gRPC's threads, several at once, and must not wait for other calls.
class RpcServer {
  public:
    /// The server's side of an open stream, which ends after the client has said that no more messages come. Any thread
    /// may call it, also after the end, where it does nothing.
    class Stream {
      public:
        virtual ~Stream() = default;
        virtual void Send(std::string message) = 0;
        /// Ends the stream after what was sent; the body has no meaning here.
        virtual void Finish(RpcResponse end = {}) = 0;

        /// Set by the handler that receives the stream. One message is handled after the other; the end comes last.
        std::function<void(std::string message)> onMessage;
        std::function<void()> onClosed;
    };

    struct Handlers {
        std::function<RpcResponse(const RpcRequest&)> call;
        /// By path.
        std::map<std::string, std::function<void(const RpcRequest&, std::shared_ptr<Stream>)>, std::less<>> streams;
    };

    /// Port 0 lets the system choose.
    explicit RpcServer(Handlers handlers, int port = 0);
    /// Cuts off what is open, and waits for the handlers.
    ~RpcServer();

    int Port() const;
    std::string Address() const { return "127.0.0.1:" + std::to_string(Port()); }

  private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace engine
