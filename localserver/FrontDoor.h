#pragma once
#include "engine/net/Rpc.h"
#include "localserver/Services.h"
#include "shared/protocol/Headers.h"

#include <mutex>

namespace LocalServer {

/// Answers the calls of clients: everything that stands between the bytes of a call and the function that answers its
/// method.
class FrontDoor {
  public:
    static constexpr size_t LargestBody = 4 << 20;

    FrontDoor(World& world, Services services) : _world(world), _services(std::move(services)) {}

    /// Any thread may ask. One call is answered after the other, each in one transaction.
    RpcResponse Answer(const RpcRequest& request);

  private:
    struct Call;
    struct Reply;

    Call Read(const RpcRequest& request) const;
    /// A call that comes again gets the answer that it got before.
    Reply AnswerOnce(const Call& call);
    Reply CarryOut(const Call& call);

    World& _world;
    const Services _services;
    const Zarodor::Crypto::CryptoManager _cipher = MakeCallCipher();
    std::mutex _mutex;
};

} // namespace LocalServer
