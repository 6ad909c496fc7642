#pragma once
#include "shared/player/Enums.h"
#include "shared/player/FriendProfile.h"
#include "shared/player/UserDetailProfile.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IFriendService : Interface {
    static constexpr std::string_view Name = "IFriendService";

    /// Friends and requests in both directions. With a song, whether they own it.
    METHOD(GetFriendListAsync, std::vector<FriendProfile>(int musicId))
    METHOD(GetUserDetailProfileAsync, UserDetailProfile(int64_t userId))
    METHOD(GetUserIdFromPlayerIdAsync, int64_t(std::string playerId))
    METHOD(IsDisabledProfileAccessAsync, bool(int64_t userId, ProfileAccessType type))

    /// Sends a friend request, or accepts the other player's.
    COMMAND(SendFriendRequestAsync, FriendProfile(int64_t userId, bool isAccept))
    /// Withdraws or rejects a request.
    COMMAND(CancelFriendRequestAsync, void(int64_t userId))
    COMMAND(DeleteFriendAsync, void(int64_t userId))
    COMMAND(SetFavoriteAsync, void(int64_t userId, bool isFavorite))
};

} // namespace Shared
