#pragma once
#include "localserver/game/Guest.h"

namespace LocalServer {

class FrontDoor;
class Registry;

/// What a test does to a message between a hub and a player.
enum class HubFault {
    None,
    Cut,    ///< ends the stream before the message
    Freeze, ///< keeps the stream open, and neither hears nor says anything more
    Refuse, ///< answers a call with a refusal; an event passes
};

/// Opens the streams of all hubs, and turns their messages into handlers, each alone and in one transaction.
class HubHost {
  public:
    /// Decides about each call and each event, named like "IMultiLiveHub/SelectMusicAsync". Called on the server's
    /// threads, one message at a time.
    using Interceptor = std::function<HubFault(int64_t userId, const std::string& message)>;
    using Handler = std::function<void(const RpcRequest&, std::shared_ptr<RpcServer::Stream>)>;

    HubHost(World& world, FrontDoor& frontDoor, Interceptor intercept)
        : _world(world), _frontDoor(frontDoor), _intercept(std::move(intercept)) {}

    /// By the paths of their streams.
    std::map<std::string, Handler, std::less<>> Handlers();

  private:
    using Connection = HubMemory::Connection;

    void Open(std::string_view hub, const RpcRequest& request, std::shared_ptr<RpcServer::Stream> stream);
    void Receive(Connection& connection, const std::string& message);
    void Leave(const std::shared_ptr<Connection>& connection);
    /// Runs `work` in a transaction.
    void Run(Guest& guest, const std::function<void()>& work);
    /// Sends what the call has left for the players of the room.
    void Send(Guest& guest);
    /// Returns whether the message may pass.
    bool Pass(Connection& connection, const MethodInfo& method, bool isCall);

    World& _world;
    FrontDoor& _frontDoor;
    const Interceptor _intercept;
};

} // namespace LocalServer
