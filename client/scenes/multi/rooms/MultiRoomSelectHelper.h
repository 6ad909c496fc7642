#pragma once
#include "client/Namespace.h"
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/MultiRoomMaster.h"

namespace Zav {

/// What a room asks of the main deck's power.
ENUM(DeckPowerCondition, None, More, Under)

/// The rules of entering a public room, which raids use too.
struct MultiRoomSelectHelper {
    static DeckPowerCondition GetEntryCondition(const MultiRoomMaster& room);
    static int GetConditionDeckPower(const MultiRoomMaster& room);
    static bool IsConditionSatisfied(const MultiRoomMaster& room, int currentTotalPower) {
        return room.CanJoin(currentTotalPower);
    }

    /// Asks what a player has to know first, then joins. A battle needs voltage, which `showVoltageRecoveryPopupTask`
    /// offers to restore; it may be empty for other rooms.
    static Task<> ConfirmJoinAsync(bool isBattle, int roomId, EventMaster::Row eventMaster,
                                   std::function<Task<StaminaRecoveryChoices>()> showVoltageRecoveryPopupTask);
    /// Opens the waiting room. If that fails, the player reads why.
    static Task<> JoinAsync(int roomId, EventMaster::Row eventMaster);
};

} // namespace Zav
