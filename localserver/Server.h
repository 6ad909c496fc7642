#pragma once
#include "engine/net/HttpServer.h"
#include "engine/net/RpcServer.h"
#include "localserver/FrontDoor.h"

#include <latch>

namespace LocalServer {

/// The whole server: it answers programs on this machine until it is destroyed.
class Server {
  public:
    struct Options {
        /// Where everything lies that it keeps.
        std::filesystem::path home;
        /// What was packed for players.
        std::filesystem::path content;
        /// 0 lets the system choose.
        int port = 0;
    };
    explicit Server(const Options& options);

    /// What a client must know to find it.
    const std::string& Url() const { return _world.url; }
    int Port() const { return _calls.Port(); }
    Clock& GetClock() { return _world.clock; }

  private:
    RpcResponse Answer(const RpcRequest& request);

    World _world;
    FrontDoor _frontDoor;
    std::latch _isOpen{1}; ///< until it knows its own address
    HttpServer _files;
    RpcServer _calls;
};

} // namespace LocalServer
