#pragma once
#include "engine/net/Http.h"
#include "engine/net/Rpc.h"
#include "localserver/game/Player.h"
#include "shared/protocol/Headers.h"

#include <mutex>

namespace LocalServer {

/// Everything between the bytes of a call and its handler: decryption, the session, replays and the transaction.
class FrontDoor {
  public:
    static constexpr size_t LargestBody = 4 << 20;

    explicit FrontDoor(World& world) : _world(world) {}

    /// Thread-safe. Calls are answered one at a time, each in one transaction.
    RpcResponse Answer(const RpcRequest& request);
    /// Answers a browser's request for a feature's page; nothing for any other path. Thread-safe.
    std::optional<HttpResponse> AnswerPage(const HttpRequest& request);
    /// Runs `edit` on a stored player as if it were a handler. Thread-safe.
    void EditPlayer(int64_t id, const std::function<void(Player&)>& edit);
    /// Runs `work` while no call is answered. Thread-safe.
    void RunAlone(const std::function<void()>& work) {
        std::lock_guard lock(_mutex);
        work();
    }

  private:
    struct Call;
    struct Reply;

    Call Read(const RpcRequest& request) const;
    /// A repeated call receives its first answer and is not carried out again.
    Reply AnswerOnce(const Call& call);
    Reply CallHandler(const Call& call);
    Reply AnswerPlayer(const Call& call);

    World& _world;
    const Zarodor::Crypto::CryptoManager _cipher = MakeCallCipher();
    std::mutex _mutex;
};

} // namespace LocalServer
