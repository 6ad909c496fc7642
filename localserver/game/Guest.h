#pragma once
#include "engine/net/RpcServer.h"
#include "localserver/game/Player.h"
#include "shared/live/Rooms.h"
#include "shared/protocol/HubFrame.h"

namespace LocalServer {

/// Who may open a stream, and to which room. It goes with the stream as the header `RoomTokenHeader`.
struct RoomTicket {
    int64_t userId = 0;
    std::string room; ///< unique among all hubs
};

/// What hubs remember while the server runs.
struct HubMemory {
    struct Connection {
        std::string_view hub;
        RoomTicket ticket;
        std::shared_ptr<RpcServer::Stream> stream;
        DateTime heartbeat;  ///< the last one
        bool isDeaf = false; ///< a test has cut or frozen it
    };

    std::map<std::string, RoomTicket> tickets; ///< by token
    std::vector<std::shared_ptr<Connection>> connections;
};

/// Lets a player into a room, and no longer into the previous one.
MatchingResponse GiveRoomTicket(Player& player, std::string room);

/// A player who is connected to a hub, during one call. Players with tickets to the same room can send events to each
/// other.
///
/// Stored players are saved when the call succeeds. What a feature keeps in `World::Memory` is not rolled back, so test
/// first and change afterwards.
class Guest {
  public:
    Guest(World& world, const HubMemory::Connection& connection)
        : world(world), userId(connection.ticket.userId), room(connection.ticket.room), now(world.clock.Now()),
          _hub(connection.hub) {}

    World& world;
    const int64_t userId;
    const std::string room;
    const DateTime now;

    /// Loads a stored player on the first use, which takes about a millisecond.
    Player& GetPlayer(int64_t id);
    Player& GetPlayer() { return GetPlayer(userId); }

    /// Sends an event to a player of this room once the call has succeeded. Does nothing for one who is not connected.
    template <class I, class... Args>
    void Tell(int64_t user, const Method<void(Args...)> I::* event, const std::type_identity_t<Args>&... arguments) {
        _events.push_back({user, (I().*event).Info, HubFrame::Event(event, arguments...).ToMessage()});
    }
    /// Sends an event to everybody in the room, including the caller.
    template <class I, class... Args>
    void TellAll(const Method<void(Args...)> I::* event, const std::type_identity_t<Args>&... arguments) {
        _events.push_back({Everybody, (I().*event).Info, HubFrame::Event(event, arguments...).ToMessage()});
    }
    /// Ends a player's stream after the events.
    void Disconnect(int64_t user) { _toDisconnect.push_back(user); }

  private:
    friend class HubHost;
    static constexpr int64_t Everybody = INT64_MIN;

    struct Event {
        int64_t user;
        MethodInfo method;
        std::string message;
    };

    std::string_view _hub;
    std::map<int64_t, std::unique_ptr<Player>> _players;
    std::vector<Event> _events;
    std::vector<int64_t> _toDisconnect;
};

} // namespace LocalServer
