/*
 * Keeps the streams of the hubs as connections in the shared `HubMemory` and runs their messages.
 * `Open` admits a stream by its ticket, `Receive` carries out one call, and `Leave` tells the hub
 * that a guest is gone. All three are entered through `RunAlone`, whose mutex is not recursive, so
 * nothing below them may lock the front door again. Handlers leave their events in the `Guest`,
 * and `Send` delivers them only after the transaction has succeeded.
 */
#include "localserver/host/Hub.h"

#include "engine/core/Log.h"
#include "localserver/game/Feature.h"
#include "localserver/host/FrontDoor.h"
#include "localserver/host/RunHandler.h"

namespace LocalServer {
namespace {

constexpr std::string_view Heartbeat = "PingAsync";

/// Clients send a heartbeat a second after the answer to the last one. In a test their clock may run faster than this
/// server's, which then follows.
void KeepUp(World& world, DateTime& lastHeartbeat) {
    // If the last heartbeat came at 12:00:00.0 and this one at 12:00:00.4, the clock moves on by
    // 0.6 seconds. A heartbeat that comes a second later or more leaves the clock alone.
    const TimeSpan early = lastHeartbeat.AddSeconds(1) - world.clock.Now();
    if (early > TimeSpan())
        world.clock.Advance(early);
    lastHeartbeat = world.clock.Now();
}

} // namespace

// The handlers hold `this`, so the host must outlive the server that receives them.
std::map<std::string, HubHost::Handler, std::less<>> HubHost::Handlers() {
    std::map<std::string, Handler, std::less<>> handlers;
    for (auto& [hub, answers] : _world.registry.Hubs())
        handlers[std::string(hub) + "/Connect"] = [this, hub](const RpcRequest& request,
                                                              std::shared_ptr<RpcServer::Stream> stream) {
            _frontDoor.RunAlone([&] { Open(hub, request, std::move(stream)); });
        };
    return handlers;
}

void HubHost::Open(std::string_view hub, const RpcRequest& request, std::shared_ptr<RpcServer::Stream> stream) {
    HubMemory& memory = _world.Memory<HubMemory>();
    const std::string* token = FindHeader(request.headers, RoomTokenHeader);
    // A request without the header is treated like one with an unknown token. The ticket is not
    // used up here, so a client can reconnect with it.
    const auto ticket = token ? memory.tickets.find(*token) : memory.tickets.end();
    if (ticket == memory.tickets.end())
        return stream->Finish({.code = RpcResponse::Unauthenticated, .detail = "the stream needs a ticket to a room"});

    auto connection =
        std::make_shared<Connection>(Connection{hub, ticket->second, std::move(stream), _world.clock.Now()});
    // Loops over a copy, because the body erases from the list. A connection to another room stays
    // listed until its stream closes, so that `Leave` still informs that room.
    for (const auto& old : std::vector(memory.connections)) // a lost one that has not ended yet, or another room's
        if (old->ticket.userId == connection->ticket.userId) {
            old->stream->Finish();
            if (old->ticket.room == connection->ticket.room)
                std::erase(memory.connections, old); // the player has not left
        }
    memory.connections.push_back(connection);
    connection->stream->onMessage = [this, connection](const std::string& message) {
        _frontDoor.RunAlone([&] { Receive(*connection, message); });
    };
    connection->stream->onClosed = [this, connection] { _frontDoor.RunAlone([&] { Leave(connection); }); };
}

void HubHost::Receive(Connection& connection, const std::string& message) {
    if (connection.isDeaf)
        return;
    HubFrame answer;
    // Declared outside the `try`, since its events are sent after it. A refusal resets it, which
    // drops the events of the call that was rolled back.
    std::optional<Guest> guest;
    try {
        const HubFrame call = HubFrame::FromMessage(message);
        // Set before anything can be refused, so that the client can match the refusal to its
        // call.
        answer = {.MessageId = call.MessageId, .MethodId = call.MethodId};
        const auto* method = _world.registry.Hubs().at(connection.hub).Find(call.MethodId);
        if (!method)
            throw Refusal(RpcResponse::Unimplemented,
                          "the hub does not implement " + std::to_string(call.MethodId) + " yet");
        // A connection that has just gone deaf gets no answer at all, while `HubFault::Refuse` is
        // answered with a refusal.
        if (!Pass(connection, method->method, true)) {
            if (connection.isDeaf)
                return;
            throw Refusal(ApiStatusCode::ConditionNotSatisfied);
        }
        // Moves the clock before the guest is made, so that the handler already works with the new
        // time.
        if (method->method.Name == Heartbeat)
            KeepUp(_world, connection.heartbeat);
        guest.emplace(_world, connection);
        Run(*guest, [&] { answer.Body = RunHandler(*method, *guest, call.Body); });
    } catch (const WireError& error) { // the rest of the stream cannot be trusted
        // Only a malformed frame should end the stream. Malformed arguments arrive as a `Refusal`,
        // because `RunHandler` has converted their error.
        return connection.stream->Finish({.code = RpcResponse::InvalidArgument, .detail = error.what()});
    } catch (const Refusal& refusal) {
        guest.reset();
        answer.StatusCode = refusal.Code();
        answer.Detail = refusal.what();
    }
    if (guest)
        Send(*guest);
    // A call without a message id expects no answer. The connection may also have become deaf in
    // `Send` just above.
    if (answer.MessageId && !connection.isDeaf)
        connection.stream->Send(answer.ToMessage());
}

void HubHost::Leave(const std::shared_ptr<Connection>& connection) {
    // Erasing first also means that `Send` below no longer reaches the guest who has left.
    if (!std::erase(_world.Memory<HubMemory>().connections, connection))
        return; // a new one has replaced it
    const auto listener = _world.registry.GuestLeft().find(connection->hub);
    if (listener == _world.registry.GuestLeft().end())
        return;
    Guest guest(_world, *connection);
    Run(guest, [&] { listener->second(guest); });
    Send(guest);
}

// Saves every player that the work has loaded into the guest. If one step throws, the changes to
// all of them are undone together.
void HubHost::Run(Guest& guest, const std::function<void()>& work) {
    _world.players.Transact([&] {
        work();
        for (auto& [id, player] : guest._players)
            player->Save();
        return true;
    });
}

void HubHost::Send(Guest& guest) {
    // A copy, so that the loops stay valid and the connections alive even if the list changes
    // meanwhile.
    const auto connections = _world.Memory<HubMemory>().connections;
    auto isIn = [&](const Connection& connection, int64_t user) {
        return connection.hub == guest._hub && connection.ticket.room == guest.room &&
               (user == Guest::Everybody || connection.ticket.userId == user);
    };
    for (const auto& event : guest._events)
        for (const auto& connection : connections)
            if (isIn(*connection, event.user) && Pass(*connection, event.method, false))
                connection->stream->Send(event.message);
    // Follows the events, so that a player who is removed still receives what was meant for them.
    for (const int64_t user : guest._toDisconnect)
        for (const auto& connection : connections)
            if (isIn(*connection, user))
                connection->stream->Finish();
}

bool HubHost::Pass(Connection& connection, const MethodInfo& method, bool isCall) {
    if (connection.isDeaf)
        return false;
    // Without an interceptor everything passes. Once deaf, a connection stays so, and the
    // interceptor is not asked about it again.
    const HubFault fault = _intercept ? _intercept(connection.ticket.userId, method.Path()) : HubFault::None;
    connection.isDeaf = fault == HubFault::Cut || fault == HubFault::Freeze;
    if (fault == HubFault::Cut)
        connection.stream->Finish({.code = RpcResponse::Unavailable, .detail = "a test has cut the stream"});
    return fault == HubFault::None || (fault == HubFault::Refuse && !isCall);
}

} // namespace LocalServer
