#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// The player's relations to other users.
struct Friends {
    static constexpr std::string_view Key = "Friends";

    OrderedMap<int64_t, FriendStatus> byUser;
    OrderedMap<int64_t, DateTime> since; ///< when each relation began

    FIELDS(byUser, since)
};

/// Changes the relation on both sides: a request that one has sent is pending for the other. `None` ends it.
void SetRelation(Player& player, int64_t userId, FriendStatus status);

} // namespace LocalServer
