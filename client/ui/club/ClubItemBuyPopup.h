#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/ClubItemDetailMaster.h"
#include "shared/player/ClubItem.h"

namespace Zav {

/// Upgrades a club item by one level. Buying the item is its first level.
struct ClubItemBuyPopup {
    /// Shows the price of the next level, and asks for confirmation. Returns whether it was bought. The item must have
    /// a next level.
    static Task<bool> StartAsync(std::shared_ptr<ClubItem> data);
    /// Only asks for confirmation, for a level whose conditions are met.
    static Task<bool> ConfirmAsync(std::shared_ptr<ClubItem> data, RowOf<ClubItemDetailMaster> detail);
    /// Buys the level and updates the player's data. The item is changed in place.
    static Task<bool> BuyAsync(std::shared_ptr<ClubItem> data);
};

} // namespace Zav
