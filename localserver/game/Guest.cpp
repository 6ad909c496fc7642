/*
 * Issues the tickets that admit players to hub rooms, and loads the stored players that a hub call
 * needs.
 */
#include "localserver/game/Guest.h"

#include "framework/crypto/CryptoManager.h"

namespace LocalServer {

MatchingResponse GiveRoomTicket(Player& player, std::string room) {
    auto& tickets = player.world.Memory<HubMemory>().tickets;
    // Removing the old ticket first leaves a player with one valid ticket at most.
    std::erase_if(tickets, [&](const auto& entry) { return entry.second.userId == player.id; });
    const std::string token = Zarodor::Crypto::RandomBytes(24);
    tickets[token] = {player.id, std::move(room)};
    return {.RoomServerUrl = player.world.url, .Token = {token.begin(), token.end()}};
}

Player& Guest::GetPlayer(int64_t id) {
    auto& player = _players[id];
    if (!player)
        player = std::make_unique<Player>(id, world);
    return *player;
}

} // namespace LocalServer
