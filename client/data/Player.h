#pragma once
#include "client/Namespace.h"
#include "shared/player/UserResponse.h"

namespace Zav {

/// What the server knows of the player, kept in step with its answers.
class Player {
  public:
    /// An error before somebody has logged in.
    static UserResponse& Data();
    static void SetData(UserResponse data);
    static bool IsLoggedIn();

    /// 0 for what the player has none of. Paid diamonds may be counted together, whatever they were paid with.
    static int GetStockNum(int stockId, bool sumPaidDiamonds = false);

    // What an answer changed.
    static void UpdateStocks(const OrderedMap<int, int>& stocks);
    static void UpdateStamina(const OrderedMap<StaminaCategory, Stamina>& staminas);
    static void UpdateInventory(const std::optional<Inventory>& changes);
};

} // namespace Zav
