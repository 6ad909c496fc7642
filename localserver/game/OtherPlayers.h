#pragma once
#include "localserver/game/Player.h"

// The people a player meets: the made-up players of `content/server/Roster.json`, and other accounts of this server.
// Made-up players are not stored. They are derived from their id and the tables, so they look the same on every screen.

namespace LocalServer {

/// The ids of all made-up players, in the roster's order. The last ones have long and wide names.
std::vector<int64_t> GetRoster(World& world);
bool IsMadeUp(int64_t userId);
bool UserExists(Player& player, int64_t userId);

/// All data of any user, for reading: the player, another account or a made-up player. Refuses an unknown id with
/// `PlayerDataNotFound`.
UserResponse GetUser(Player& player, int64_t userId);
std::shared_ptr<UserProfile> GetProfile(Player& player, int64_t userId);

} // namespace LocalServer
