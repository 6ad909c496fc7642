#pragma once
#include "shared/player/UserProfile.h"

namespace Shared {

struct FriendProfile {
    std::shared_ptr<UserProfile> Profile;
    DateTime CreatedAt;
    FriendStatus Status = FriendStatus::None;
    bool MusicOwned = false;
    bool IsMusicFavorite = false;
    bool GiftingEnabled = false;

    FIELDS(Profile, CreatedAt, Status, MusicOwned, IsMusicFavorite, GiftingEnabled)
};

struct BlockedPlayerProfile {
    std::shared_ptr<UserProfile> Profile;
    DateTime BlockedAt;
    BlockStatus Status = BlockStatus::None;

    FIELDS(Profile, BlockedAt, Status)
};

} // namespace Shared
