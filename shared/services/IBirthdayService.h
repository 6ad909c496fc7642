/*
 * Declares the calls to read birthday halls, flowers and towers, to buy a flower and to edit its
 * comment. The purchase and the edit carry a request token, so a retry does not buy twice.
 */
#pragma once
#include "shared/outgame/Birthday.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IBirthdayService : Interface {
    static constexpr std::string_view Name = "IBirthdayService";

    METHOD(GetBirthdayHallInfoAsync, BirthdayHallInfo(int characterId))
    METHOD(GetPublicBirthdayFlowerInfoAsync, std::vector<PublicBirthdayFlowerProfile>(int characterId))
    METHOD(GetBirthdayTowerInfoAsync, std::vector<BirthdayTowerUserInfo>(int towerId))
    COMMAND(PurchaseBirthdayFlowerAsync, Inventory(int flowerId, std::string comment))
    COMMAND(EditBirthdayFlowerCommentAsync, void(int flowerId, std::string comment))
};

} // namespace Shared
