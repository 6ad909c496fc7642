#pragma once
#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "shared/player/StaminaManager.h"

namespace Zav {

/// A snapshot of the player's staminas. Create it for each use, since they recover over time.
inline StaminaManager PlayerStamina() { return {*Player::Data(), DateTimeHelper::Now()}; }

/// With `withItems`, also what the automatic recovery would add.
inline int GetVoltage(bool withItems = false) {
    const StaminaManager stamina = PlayerStamina();
    const int current = stamina.GetCurrentValue(StaminaCategory::Voltage);
    return withItems ? stamina.GetAutoLoopRecoveryVoltage(current) : current;
}

/// Reads the staminas from the server, for when it has changed them without an answer that says so. After a failure the
/// displays show the old ones until the next answer.
Task<> RefreshStaminaAsync();

/// For refreshing stamina displays: a timer, since stamina recovers over time, and every change of the record.
inline Stream<> EveryStaminaUpdate() {
    constexpr int UpdateIntervalMilliseconds = 300;
    return Merge(Player::OnChange(), EveryFrame().Latest(UpdateIntervalMilliseconds));
}

} // namespace Zav
