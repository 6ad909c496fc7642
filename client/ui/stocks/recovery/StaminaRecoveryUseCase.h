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
    /// Returns the chosen method, whether or not anything was restored. `autoChoice` goes straight to diamonds; each
    /// purchase also reopens that offer, without being awaited.
    static Task<StaminaRecoveryChoices>
    ShowStaminaRecoveryPopupAsync(bool showRehearsalButton = false, bool isMultiLiveNow = false,
                                  std::function<void()> onRecoveryStamina = nullptr,
                                  StaminaCategory staminaCategory = StaminaCategory::Voltage, bool autoChoice = false);
};

} // namespace Zav
