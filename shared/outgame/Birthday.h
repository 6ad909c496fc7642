#pragma once
#include "shared/player/UserProfile.h"

// The hall where a character's birthday is celebrated with flowers.

namespace Shared {

struct PrivateBirthdayFlowerProfile {
    int Id = 0;
    std::string Comment;

    FIELDS(Id, Comment)
};

struct BirthdayHallInfo {
    std::vector<PrivateBirthdayFlowerProfile> OwnedPrivateFlowers;

    FIELDS(OwnedPrivateFlowers)
};

struct PublicBirthdayFlowerProfile {
    std::shared_ptr<UserProfile> Profile;
    std::string Comment;
    bool IsFriend = false;

    FIELDS(Profile, Comment, IsFriend)
};

struct BirthdayTowerUserInfo {
    std::shared_ptr<UserProfile> Profile;

    FIELDS(Profile)
};

} // namespace Shared
