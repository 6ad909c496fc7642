#pragma once
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IBirthdayService : Interface {
    static constexpr std::string_view Name = "IBirthdayService";

    COMMAND(PurchaseBirthdayFlowerAsync, Inventory(int flowerId, std::string comment))
    COMMAND(EditBirthdayFlowerCommentAsync, void(int flowerId, std::string comment))
};

} // namespace Shared
