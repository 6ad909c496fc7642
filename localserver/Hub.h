#pragma once
#include "engine/net/RpcServer.h"
#include "localserver/Namespace.h"

namespace LocalServer {

/// Opens the stream of a hub.
using HubHandler = std::function<void(const RpcRequest&, std::shared_ptr<RpcServer::Stream>)>;

/// All hubs of this server, by the paths of their streams.
std::map<std::string, HubHandler, std::less<>> MakeHubs();

} // namespace LocalServer
