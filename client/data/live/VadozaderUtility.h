#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/outgame/Vadozader.h"

#include <utility>

namespace Zav {

struct LiveStartInfo;

/// The fan activity, whose plays bring more.
class VadozaderUtility {
  public:
    /// Whether a live counts for it.
    static bool IsVadozaderAvailableLive(const LiveStartInfo& liveStartInfo);

    /// Paid plays are used up without asking, as the server has it noted.
    static inline bool AutoConsumePaidPlayCount = false;
    static void SetAutoConsumePaidPlayCount(bool isAutoConsume) { AutoConsumePaidPlayCount = isAutoConsume; }
    /// The player's answer for the next live.
    static void SetConsumePaidPlayCount(bool isConsume) { _isConsumePaidPlayCount = isConsume; }
    /// Whether a paid play is used up. An answer that the player gave for one live is forgotten by asking.
    static bool IsConsumePaidPlayCount() {
        return std::exchange(_isConsumePaidPlayCount, false) || AutoConsumePaidPlayCount;
    }
    /// Asks what has to be asked before a live that counts; false when the player backs out. `onPurchased` hears of
    /// plays that are bought meanwhile.
    static Task<bool>
    ConfirmConsumptionPaidPlayCountAsync(std::function<void(const VadozaderPlayCountData&)> onPurchased);

  private:
    static inline bool _isConsumePaidPlayCount = false;
};

} // namespace Zav
