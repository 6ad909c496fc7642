#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

ENUM(StaminaRecoveryChoices, Cancel, UseItem, UseDiamond,
     Rehearsal, ///< to play without spending any
     GoRaveRecordingLive)

/// Restores a stamina with items or diamonds, as the player chooses.
struct StaminaRecoveryUseCase {
    /// Tells the way that was chosen, whether or not anything came of it. `autoChoice` goes straight to the diamonds;
    /// so does each purchase by itself, to offer the next one, and nobody waits for that.
    static Task<StaminaRecoveryChoices>
    ShowStaminaRecoveryPopupAsync(bool showRehearsalButton = false, bool isMultiLiveNow = false,
                                  std::function<void()> onRecoveryStamina = nullptr,
                                  StaminaCategory staminaCategory = StaminaCategory::Voltage, bool autoChoice = false);
};

} // namespace Zav
