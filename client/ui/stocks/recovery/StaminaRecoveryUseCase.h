#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

ENUM(StaminaRecoveryChoices, Cancel, UseItem, UseDiamond,
     Rehearsal, ///< play without spending voltage
     GoRaveRecordingLive)

/// Restores a stamina with items or diamonds, as the player chooses.
struct StaminaRecoveryUseCase {
    /// Returns the chosen method, even if nothing was restored. `autoChoice` opens the offer for diamonds directly;
    /// after each purchase that offer opens again, without being awaited.
    static Task<StaminaRecoveryChoices> ShowStaminaRecoveryPopupAsync(StaminaCategory staminaCategory,
                                                                      bool showRehearsalButton = false,
                                                                      std::function<void()> onRecoveryStamina = nullptr,
                                                                      bool autoChoice = false);
};

} // namespace Zav
