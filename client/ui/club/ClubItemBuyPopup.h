#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/ClubItemDetailMaster.h"
#include "shared/player/ClubItem.h"

namespace Zav {

/// Adds a level to a club item. The first level is its purchase.
struct ClubItemBuyPopup {
    /// Shows what the next level takes, and asks. Returns whether it was bought. There must be a next level.
    static Task<bool> StartAsync(std::shared_ptr<ClubItem> data);
    /// The question alone, for a level whose conditions are met.
    static Task<bool> ConfirmAsync(std::shared_ptr<ClubItem> data, RowOf<ClubItemDetailMaster> detail);
    /// Buys the level and brings the player's data up to date. The item is changed in place.
    static Task<bool> BuyAsync(std::shared_ptr<ClubItem> data);
};

} // namespace Zav
