#pragma once
#include "engine/net/RpcServer.h"
#include "localserver/Namespace.h"

namespace LocalServer {

/// A client that is connected to a hub.
struct Guest {
    RpcServer::Stream& stream;
};

} // namespace LocalServer
