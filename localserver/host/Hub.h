#pragma once
#include "engine/net/RpcServer.h"
#include "localserver/Namespace.h"

namespace LocalServer {

class Registry;

/// Opens the stream of a hub.
using HubHandler = std::function<void(const RpcRequest&, std::shared_ptr<RpcServer::Stream>)>;

/// The hubs that features answer, by the paths of their streams.
std::map<std::string, HubHandler, std::less<>> MakeHubs(const Registry& registry);

} // namespace LocalServer
