#pragma once
#include "localserver/game/Player.h"
#include "shared/masters/MusicMaster.h"

namespace LocalServer {

/// The songs that made-up players were given. All players share them.
struct GivenSongs {
    static constexpr std::string_view Key = "GivenSongs";

    OrderedMap<int64_t, std::set<int>> byUser;

    FIELDS(byUser)
};

/// Whether the player finds it in the song shop.
bool IsForSale(const Player& player, const MusicMaster& music);

// The songs that any user owns.
std::set<int> GetOwnedSongs(Player& player, int64_t userId);
std::vector<int> GetWishedSongs(Player& player, int64_t userId);
/// Also counts a gift that the user has yet to receive.
bool OwnsSong(Player& player, int64_t userId, int musicId);

} // namespace LocalServer
