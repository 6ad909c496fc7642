#pragma once
#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "shared/player/StaminaManager.h"

namespace Zav {

/// The player's staminas at this moment. Ask it and let it go.
inline StaminaManager PlayerStamina() { return {*Player::Data(), DateTimeHelper::Now()}; }

/// With `withItems`, also what the automatic recovery would add.
inline int GetVoltage(bool withItems = false) {
    const StaminaManager stamina = PlayerStamina();
    const int current = stamina.GetCurrentValue(StaminaCategory::Voltage);
    return withItems ? stamina.GetAutoLoopRecoveryVoltage(current) : current;
}

/// How often what shows a stamina looks at it again, since it recovers by itself.
inline Stream<> EveryStaminaUpdate() {
    constexpr int UpdateIntervalMilliseconds = 300;
    return EveryFrame().Latest(UpdateIntervalMilliseconds);
}

} // namespace Zav
