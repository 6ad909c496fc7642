#pragma once
#include "engine/net/RpcServer.h"
#include "localserver/Namespace.h"
#include "shared/protocol/Answers.h"

namespace LocalServer {

/// Somebody who is connected to a hub.
struct Guest {
    RpcServer::Stream& stream;
};

/// Answers what a guest calls until the stream ends. The answers must outlive it.
void ServeHub(const Answers<Guest&>& answers, std::shared_ptr<RpcServer::Stream> stream);

} // namespace LocalServer
