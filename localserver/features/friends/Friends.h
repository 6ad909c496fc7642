#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// The player's relations to other users.
struct Friends {
    static constexpr std::string_view Key = "Friends";

    OrderedMap<int64_t, FriendStatus> byUser;

    FIELDS(byUser)
};

} // namespace LocalServer
