#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "engine/core/Task.h"
#include "shared/outgame/Vadozader.h"

#include <utility>

namespace Zav {

struct LiveStartInfo;

/// The fan activity, in which plays earn extra rewards.
class VadozaderUtility {
  public:
    /// Whether the live counts for the fan activity.
    static bool IsVadozaderAvailableLive(const LiveStartInfo& liveStartInfo);

    /// Whether paid plays are spent without asking, as stored on the server.
    static inline PerLogin<bool> AutoConsumePaidPlayCount;
    static void SetAutoConsumePaidPlayCount(bool isAutoConsume) { AutoConsumePaidPlayCount = isAutoConsume; }
    /// The player's answer for the next live.
    static void SetConsumePaidPlayCount(bool isConsume) { _isConsumePaidPlayCount = isConsume; }
    /// Whether a paid play is spent. The call consumes an answer that the player gave for one live.
    static bool IsConsumePaidPlayCount() {
        return std::exchange(*_isConsumePaidPlayCount, false) || *AutoConsumePaidPlayCount;
    }
    /// Asks the confirmations needed before a qualifying live; returns false when the player cancels. `onPurchased` is
    /// called for plays bought meanwhile.
    static Task<bool>
    ConfirmConsumptionPaidPlayCountAsync(std::function<void(const VadozaderPlayCountData&)> onPurchased);

  private:
    static inline PerLogin<bool> _isConsumePaidPlayCount;
};

} // namespace Zav
